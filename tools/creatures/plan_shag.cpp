/*
 * Draws a round body under two rings of hanging cards, with short legs below and a head in front.
 * The locks are placed by angle around the body's outline, and one wave, driven by the stride or
 * else by the sway, runs through them. The view is lowered before anything is drawn.
 */
#include "creatures/plans.h"

// A heap of hair down to the ground, with a snout in front.
void shape_shag(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], hd = look[HD];
  float behind = look_along_back(f);
  Frame body = f.body_at({0, 0, bh});
  f.trunk = {body, {bw, bl, bh}};
  for (float side : {1.0f, -1.0f})
    for (float end : {1.0f, -1.0f}) {
      Leg one;
      one.hip = {side * bw * .5f, 0, -bh * .7f};  // nothing shows through the locks
      one.foot = {side * bw * .56f, end * bl * .62f, 0};
      // Diagonal legs step together, half a cycle apart from the other two.
      one.beat = side * end > 0 ? 0.0f : .5f;
      one.r = look[LEGW];
      make_leg(f, body, one, f.stuff(MAIN, FAR_LEGS));
    }
  ball(f.relief, body, {}, {bw, bl, bh * .96f}, f.skin(BODY), {2.3f, .16f});
  // Two rows of locks; each swings a little after its neighbour.
  float wave = pose.stride >= 0 ? TAU * pose.stride : pose.sway;
  for (int row = 0; row < 2; ++row) {
    int count = row ? 9 : 12;
    float out = row ? .8f : .96f, up = row ? .18f : -.34f;
    for (int i = 0; i < count; ++i) {
      float a = TAU * (float(i) + .5f * float(row)) / float(count);
      float swing = .9f * std::sin(wave + float(i) * 1.3f);
      Vec3 root{std::sin(a) * bw * out, std::cos(a) * bl * out, up * bh};
      // Locks of the lower row start at -.34 bh and fall .62 bh, to -.96 bh. The body's middle is
      // bh above the ground, so they end just short of it.
      Vec3 down{std::sin(a) * .9f + swing * .6f, std::cos(a) * .9f, -bh * .62f};
      Stuff lock = f.stuff(MAIN, BODY);
      lock.darker = uint8_t(i % 2);
      card(f.relief, body, root, down, Vec3{std::cos(a), -std::sin(a), 0} * (bw * .34f), SPIKE,
           lock, {NONE, 0, .8f, .9f});
    }
  }
  // Seen fully from behind, the head goes up by half its size, unless carries_much holds for the
  // look.
  float raised = carries_much(look) ? 0 : .5f * behind;
  Vec3 head{0, bl * .78f + hd * .2f + pose.head_ahead,
            hd * (.3f + raised) + look[NECK] - look[LOW] * hd - pose.head_down};
  make_head(f, body.moved(head), hd * (1 - .06f * behind));
}
