/*
 * Builds a level, bowed trunk on two legs, with small arms if the look has neither wings nor
 * NO_ARMS, and then the head. f.trunk is filled before press_trunk and its half size is read again
 * by carry_head, so that order matters. Thigh, leg and arm on each side take up the same swing.
 */
#include "creatures/plans.h"

// Two strong legs under a level body; the tail behind keeps the balance.
void shape_raptor(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], leg = look[LEG], r = look[LEGW];
  float behind = look_along_back(f), lean = degrees(look[LEAN]);
  Frame body = f.body_at({0, 0, leg + bh * .8f}).bowed(lean);
  f.trunk = {body, {bw, bl, bh}};
  press_trunk(f, f.skin(BODY));
  for (float side : {1.0f, -1.0f}) {
    Stuff stuff = f.stuff(MAIN, BODY);
    if (f.is_far(side)) stuff.group = FAR_LEGS, stuff.darker = 1;
    // The thigh swings with the leg.
    float swing = pose.swing() * side;
    Vec3 thigh{side * bw * .72f, -bl * .1f + swing, -bh * .3f};
    ball(f.relief, body, thigh, {bw * .44f, bl * .38f, bh * .86f}, stuff);
    Leg one;
    // The hip is measured from the thigh, so the leg starts where the swinging thigh has moved to.
    one.hip = thigh + Vec3{0, .6f, -bh * .3f};
    one.foot = {side * bw * .8f, bl * .08f, 0};
    one.beat = side > 0 ? 0.0f : .5f;
    one.r = r;
    make_leg(f, body, one, stuff);
    // Skipping here leaves out the arm alone, as the leg of this side is already made.
    if (look[WING] || look.arms == NO_ARMS) continue;
    Vec3 shoulder{side * bw * .72f, bl * .6f, -bh * .05f};
    float rise = pose.arms * look[ARM] + .3f * swing;
    // With ARM 5 and a pose at rest, the hand hangs 3.5 ahead of the shoulder and 3 below it.
    Vec3 hand = shoulder + Vec3{side * .5f, look[ARM] * (.7f + pose.reach), rise - look[ARM] * .6f};
    Stuff limb = f.stuff(MAIN, side > 0 ? LIMB : LIMB_2);
    if (f.is_far(side)) limb.darker = 1;
    stroke(f.relief, body, std::vector<Knot>{{shoulder, r * .7f}, {hand, r * .62f}}, limb);
    if (look[CLAW])
      ball(f.relief, body, hand, Vec3{1, 1, 1} * (r * .7f), limb.in(role(look[CLAW])));
  }
  carry_head(f, body, f.trunk.half, behind);
}
