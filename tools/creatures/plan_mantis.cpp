/*
 * Builds an upright insect: a tapering abdomen, a raised chest, four thin legs, a head and two
 * blades. The shoulder point at the top of the chest is shared, since the head and both arms are
 * placed from it and move along when it changes. The pose's arms and reach values steer the elbows
 * and the angle of the blades.
 */
#include "creatures/plans.h"

// Upright on four thin legs with two folded blades.
void shape_mantis(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], leg = look[LEG], hd = look[HD],
        arm = look[ARM];
  Frame body = f.body_at({0, 0, leg + bh * .7f});
  Stuff skin = f.skin(BODY);
  skin.coat = length_coat;
  stroke(f.relief, body,
         std::vector<Knot>{{{0, bl * .2f, bh * .1f}, bw},
                           {{0, -bl * .4f, 0}, bw * 1.12f},
                           {{0, -bl, .6f}, bw * .9f},
                           {{0, -bl * 1.4f, 1.6f}, .8f}},
         skin);
  Vec3 shoulder{0, bl * .32f, bh * 1.2f};
  stroke(f.relief, body, std::vector<Knot>{{{0, bl * .15f, 0}, bw * .8f}, {shoulder, bw * .72f}},
         f.stuff(MAIN, BODY));
  for (float side : {1.0f, -1.0f})
    for (float end : {1.0f, -1.0f}) {
      Leg one;
      one.hip = {side * bw * .6f, end * bl * .3f, 0};
      one.foot = {side * (bw + 2.8f), end * bl * .72f, 0};
      // Legs on the same diagonal get the same beat, so front right steps with hind left and the
      // other pair follows half a cycle later.
      one.beat = side * end > 0 ? 0.0f : .5f;
      one.r = look[LEGW];
      one.knee = 1.8f;
      one.paw = false;
      Stuff stuff = f.stuff(role_or(look[HOOF], MAIN), FAR_LEGS);
      if (f.is_far(side)) stuff.darker = 1;
      make_leg(f, body, one, stuff);
    }
  f.trunk = {body.moved({0, -bl * .2f, bh * .3f}), {bw * 1.2f, bl, bw * 1.2f}};
  make_head(f, body.moved(shoulder + Vec3{0, .8f + pose.head_ahead, hd * .75f - pose.head_down}),
            hd);
  for (float side : {1.0f, -1.0f}) {
    Vec3 root = shoulder + Vec3{side * bw * .7f, .4f, -.4f};
    float rise = pose.arms;
    // With arm 10, the elbow lies 2.5 below the root at rest and 3.5 above it at rise 1.
    Vec3 elbow = root + Vec3{side * arm * .62f, arm * .12f, -arm * .25f + rise * arm * .6f};
    Stuff limb = f.stuff(MAIN, side > 0 ? LIMB : LIMB_2);
    stroke(f.relief, body, std::vector<Knot>{{root, 1}, {elbow, 1.1f}}, limb);
    Stuff blade = f.stuff(role_or(look[CLAW], ACCENT), side > 0 ? LIMB_3 : LIMB_4);
    // The blade points up unless rise is negative, and reach tips it forward. With arm 10 and rise
    // 0 it runs 3.5 ahead and 9.5 up at rest, but 8.5 ahead and 6.65 up at reach .5.
    Vec3 way{side * arm * .05f, arm * (.35f + pose.reach),
             arm * (rise < 0 ? -.8f : .95f) * (1 - .6f * pose.reach)};
    card(f.relief, body, elbow, way, {side * arm * .36f, 0, 0}, LEAF, blade);
  }
}
