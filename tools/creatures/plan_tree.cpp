/*
 * Draws an upright trunk that walks on four roots, with optional arms and a crown of three tiers
 * of needles. The crown's frame hangs on the body's, so it follows each step and adds a tilt of
 * its own. The face comes last, because it needs the trunk's spot on the screen.
 */
#include "creatures/plans.h"

// A trunk with a face that walks on its roots and carries a crown of needles.
void shape_tree(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bh = look[BH], crown = look[HD], leg = look[LEG];
  Frame body = f.body_at({0, 0, leg + bh * .95f - pose.head_down * .5f});
  Stuff bark = f.skin(BODY);
  bark.coat = face_body_coat;
  Spot spot = ball(f.relief, body, {}, {bw, bw * .9f, bh}, bark, tapered(look, {2.7f, .08f}));
  for (int i = 0; i < 4; ++i) {  // roots
    // The half step puts the roots on the diagonals, at 45, 135, 225 and 315 degrees. Those
    // opposite each other share a beat.
    float a = TAU * (float(i) + .5f) / 4;
    Leg one;
    one.hip = {std::sin(a) * bw * .5f, std::cos(a) * bw * .5f, -bh * .7f};
    one.foot = {std::sin(a) * (bw + look[SPRAWL]), std::cos(a) * (bw + look[SPRAWL]) * .8f, 0};
    one.beat = i % 2 ? .5f : 0;
    one.r = look[LEGW];
    one.paw = false;
    make_leg(f, body, one, f.stuff(MAIN, BODY));
  }
  if (look.arms != NO_ARMS)
    for (float side : {1.0f, -1.0f}) {
      Vec3 shoulder{side * bw * .8f, 0, bh * .1f};
      // The two arms rest at different heights, and the swing lifts one while it lowers the other.
      float rise = (side > 0 ? .6f : .45f) + pose.arms + .2f * pose.swing() * side;
      Vec3 hand = shoulder + Vec3{side * look[ARM] * .8f, pose.reach * 4 + .6f, rise * look[ARM]};
      Stuff branch = f.stuff(MAIN, side > 0 ? LIMB : LIMB_2);
      stroke(f.relief, body, std::vector<Knot>{{shoulder, 1.2f}, {hand, .9f}}, branch);
      card(f.relief, body, hand, {side * 1.4f, .4f, 2.6f}, {1.4f, 0, -.4f}, LEAF,
           branch.in(ACCENT));
    }
  // The crown sways a little behind the steps.
  Frame top = f.snapped(body.moved({0, -.4f, bh * .8f}).tilted(degrees(4 * pose.sway)));
  Stuff leaves = f.stuff(ACCENT, SHELL_GROUP);
  for (int i = 0; i < 3; ++i) {
    // The tiers shrink from 1 to .74 to .48, while their feet climb from .1 to .66 to 1.22 crowns.
    float size = 1 - .26f * float(i), up = .1f + .56f * float(i);
    for (int j = 0; j < 8; ++j) {
      // The middle tier is turned by half a step, so its needles lie over the gaps of the tiers
      // above and below.
      float a = TAU * (float(j) + .5f * float(i % 2)) / 8;
      Vec3 out{std::sin(a) * size, std::cos(a) * size * .8f, -.34f};
      Stuff needles = leaves;
      needles.darker = uint8_t(j % 2);
      card(f.relief, top, Vec3{0, 0, up + .5f} * crown, out * crown,
           Vec3{std::cos(a), -std::sin(a), 0} * (crown * .4f), PETAL, needles, {NONE, 0, .8f, .9f});
    }
    ball(f.relief, top, Vec3{0, 0, up + .32f} * crown, Vec3{size * .62f, size * .5f, .34f} * crown,
         leaves);
  }
  card(f.relief, top, Vec3{0, 0, 1.6f} * crown, {0, 0, crown * .7f}, {crown * .3f, 0, 0}, SPIKE,
       leaves);
  face_body(f, body, {bw, bw * .9f, bh}, spot, BODY);
  // Set after face_body, which fills in the skull. With bh 10 and crown 8 this gives 8 + 17.6 =
  // 25.6, just under the tip of the top spike at 8 + 2.3 * 8 = 26.4.
  f.skull.half.z = bh * .8f + crown * 2.2f;  // crests sit on the crown
  print_face(f, .46f, -.02f, true);
}
