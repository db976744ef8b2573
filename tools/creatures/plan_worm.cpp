/*
 * Draws a chain of overlapping balls from tail to head, with a pair of feet under each one that is
 * near the ground. One travelling wave lifts the segments in turn, and a fixed arch is added to
 * it. The number of segments grows with the stage.
 */
#include "creatures/plans.h"

// A row of balls on many small feet.
void shape_worm(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float r = look[BW], bl = look[BL], hd = look[HD];
  int segments = look.stage >= 3 ? 6 : look.stage == 2 ? 5 : 4;
  Frame ground = f.body_at({0, 0, 0});
  float wave = pose.stride >= 0 ? TAU * pose.stride : pose.sway;
  float step = (bl * 2) / float(segments);
  for (int i = segments - 1; i >= 0; --i) {
    float t = float(i) / float(segments - 1), size = r * (1 - .28f * t * t);
    // Each segment lags 1.2 radians behind the one ahead, so the hump travels to the tail. The
    // lower half of the sine is cut off, which leaves segments on the ground between humps.
    float hump = std::max(0.0f, std::sin(wave - float(i) * 1.2f)) * (pose.stride >= 0 ? 1.6f : .5f);
    float x = pose.stride >= 0 ? 0 : .3f * std::sin(float(i) * 1.7f + pose.sway);
    // The back is arched: from ahead it shows above the head.
    float arch = r * (.7f + 1.3f * look[HUNCH]) * std::sin(PI * std::min(1.0f, t * 1.15f));
    // `pose.tail` lifts segments with t above .7: only the last of four, but the last two of five
    // or six.
    Vec3 at{x, bl * .5f - float(i) * step * pose.tail_length,
            size + .8f + arch + hump + (t > .7f ? pose.tail * 5 : 0)};
    Stuff stuff =
        f.stuff(look.has(BANDS) && i % 2 ? SECOND : MAIN, uint8_t(i % 2 ? BODY : SHELL_GROUP));
    if (look.has(BELLY)) stuff.coat = lying_coat;
    ball(f.relief, ground, at, {size, step * .72f, size}, stuff);
    if (arch > 1.2f * r) continue;  // its feet are in the air
    for (float side : {1.0f, -1.0f})
      ball(f.relief, ground, {at.x + side * size * .62f, at.y, .7f + hump}, {1, 1, .9f},
           f.stuff(role_or(look[HOOF], HORN), FAR_LEGS));
  }
  f.trunk = {ground.moved({0, -bl * .35f, r}), {r, bl * 1.05f, r * 1.1f}};
  make_head(f,
            ground.moved(
                {0, bl * .62f + hd * .55f + pose.head_ahead, r * .5f + hd * .62f - pose.head_down}),
            hd);
}
