/*
 * Builds a squatting creature from balls and strokes: trunk, legs on each side, a head with raised
 * eyes, and last the face and mouth printed on top. One hop value drives body, legs and feet
 * together. The spots returned by the head and bump balls place the face and mouth on the screen,
 * so those balls must be drawn before the printing.
 */
#include <algorithm>

#include "creatures/plans.h"

// Squats on folded legs; the eyes sit in bumps on a wide head.
void shape_frog(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], hd = look[HD], r = look[LEGW];
  // The negative half of the swing is cut off, so the body rises from its rest height and never
  // sinks below it.
  float hop = std::max(0.0f, pose.swing()) * 3;
  Frame body = f.body_at({0, 0, bh * .95f + look[LEG] + hop}).bowed(degrees(-16));
  f.trunk = {body, {bw, bl, bh}};
  ball(f.relief, body, {}, {bw, bl, bh}, f.skin(BODY));
  for (float side : {1.0f, -1.0f}) {
    Stuff leg = f.stuff(MAIN, f.is_far(side) ? FAR_LEGS : LIMB);
    if (f.is_far(side)) leg.darker = 1;
    ball(f.relief, f.root, {side * bw * .92f, -bl * .38f, r * 1.7f + hop},
         {r * 1.35f, r * 1.9f, r * 1.7f}, leg);
    Stuff foot = leg.in(foot_colour(look, leg.colour));
    ball(f.relief, f.root, {side * bw * 1.12f, bl * .1f - hop, .9f + hop * .5f},
         {r * .95f, r * 1.5f, .95f}, foot);
    stroke(f.relief, f.root,
           std::vector<Knot>{{{side * bw * .5f, bl * .45f, bh * .8f + hop}, r * .8f},
                             {{side * bw * .58f, bl * .8f, 1 + hop * .7f}, r * .8f}},
           leg.of(f.is_far(side) ? FAR_LEGS : BODY));
    ball(f.relief, f.root, {side * bw * .6f, bl * .92f, .8f + hop * .7f}, {r * .95f, r * 1.1f, .9f},
         foot);
  }
  // The trunk is bowed by -16 degrees; bowing by 16 here levels the head again before the pose
  // adds its own bow.
  Frame head = body.moved({0, bl * .42f + pose.head_ahead, bh * .55f + hd * .35f - pose.head_down})
                   .bowed(degrees(16));
  head = f.snapped(head.unstretched().bowed(degrees(pose.head_bow)));
  Vec3 half{hd * 1.12f, hd * .95f, hd * .74f};
  Stuff skin = f.stuff(MAIN, HEAD);
  skin.coat = head_coat;
  if (look.has(BELLY))
    ball(f.relief, head, {0, .4f, -half.z * .5f}, {half.x * .86f, half.y * .96f, half.z * .62f},
         skin.in(SECOND));
  Spot spot = ball(f.relief, head, {}, half, skin);
  f.skull = plain_skull(head, half, spot, HEAD);
  // Eyes in their bumps stand above the head, so the face is printed higher.
  int gap = 0;
  for (float side : {1.0f, -1.0f}) {
    Spot bump = ball(f.relief, head, {side * half.x * .56f, half.y * .12f, half.z * .82f},
                     Vec3{1, .9f, 1} * (hd * .38f), f.stuff(MAIN, HEAD));
    gap = bump.top;
  }
  // Rows count downward. The bump's top is measured in half head heights from the head's middle,
  // then moved down by a share of hd. With spot.top 20, spot.h 20, gap 16 and hd 10 this gives -.4
  // - 1 + .42 = -.98.
  float up = float(gap - spot.top) / (float(spot.h) / 2) - 1 + hd * .42f / (float(spot.h) / 2);
  print_face(f, .56f, up, false);
  if (look.mouth && f.away() < FACE_SEEN) {
    int w = int(half.x * (f.away() > TWO_EYED ? .8f : 1.2f)), y = spot.top + spot.h * 3 / 5;
    int x = spot.left + spot.w / 2 +
            int(std::lround(f.toward() *
                            (f.away() < HEAD_ON       ? 0
                             : f.away() < HALF_TURNED ? .25f
                                                      : .45f) *
                            half.x)) -
            w / 2;
    std::string line(size_t(w), 'k'), inside = line;
    // The two end characters stay 'k', which needs w to be at least 2.
    std::fill(inside.begin() + 1, inside.end() - 1, 'r');
    if (pose.mouth >= .5f)
      print(f, x, y, {line, inside, line}, false, HEAD);
    else
      print(f, x, y, {line}, false, HEAD);
  }
}
