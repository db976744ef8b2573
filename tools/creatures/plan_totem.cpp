#include "creatures/plans.h"

// Two or three carved blocks on top of each other, every one with a face.
void shape_totem(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bh = look[BH];
  int blocks = look.stage == 1 ? 2 : 3;
  float hop = hop_of(f) * 1.5f;
  Frame ground = f.body_at({0, 0, hop});
  for (int i = 0; i < blocks; ++i) {
    float z = bh * (2 * float(i) + 1) - float(i) * .6f;
    // The pile sways, each block a little later than the one below.
    float lean = std::sin(TAU * std::max(0.0f, pose.stride) - float(i) * .8f) *
                     (pose.stride >= 0 ? .8f : 0) +
                 pose.sway * .3f * float(i);
    bool top = i == blocks - 1;
    Frame block = f.snapped(ground
                                .moved({lean, (top ? pose.head_ahead : 0) + pose.reach * float(i),
                                        z - (top ? pose.head_down : 0)})
                                .turned(degrees(top ? 0 : pose.turn * .2f)));
    Stuff stuff = f.stuff(i % 2 && !top ? SECOND : MAIN, uint8_t(EXTRA + i));
    float w = bw * (i == 0 ? 1.08f : 1);
    Spot spot = ball(f.relief, block, {}, {w, w * .92f, bh}, stuff, {3.2f});
    f.skull = plain_skull(block, {w, w * .92f, bh}, spot, stuff.group);
    if (!top && f.away() < 100) {
      int x = spot.left + spot.w / 2 +
              int(std::lround(f.toward() * (f.away() < HEAD_ON ? 0 : .33f) * w)),
          y = spot.top + spot.h / 2;
      // Carved, so painted in the accent.
      for (int dx : {-3, -2, 1, 2}) f.inked.push_back({x + dx, y - 1, ACCENT, BASE, stuff.group});
      for (int dx : {-2, -1, 0, 1}) f.inked.push_back({x + dx, y + 1, ACCENT, DEEP, stuff.group});
    }
  }
  f.trunk = {ground.moved({0, 0, bh * float(blocks)}), {bw, bw * .9f, bh * float(blocks)}, true};
  print_face(f, .48f, -.12f, true);
}
