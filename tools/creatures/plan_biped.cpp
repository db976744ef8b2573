/*
 * Stacks trunk, legs, optional arms, neck and head on two feet. The body frame is bowed by the
 * lean, and what is placed in it tips along, while the feet are given from the ground. At the end
 * the head is bowed back by the same angle.
 */
#include "creatures/plans.h"

// Upright on two legs: imps, apes, hares and small dragons.
void shape_biped(Figure& f) {
  const Look& look = f.look;
  float bw = look[BW], bh = look[BH], leg = look[LEG], r = look[LEGW], hd = look[HD],
        deep = look[BL];
  Frame body = f.body_at({0, 0, leg + bh * .85f}).bowed(degrees(look[LEAN]));
  f.trunk = {body, {bw, deep, bh}, true};

  Stuff skin = f.skin(BODY);
  skin.coat = upright_coat;
  press_trunk(f, skin, {2.2f, .12f});
  for (float side : {1.0f, -1.0f}) {
    Stuff stuff = f.stuff(MAIN, BODY);
    if (f.is_far(side)) stuff.group = FAR_LEGS, stuff.darker = 1;
    Leg one;
    one.hip = {side * bw * .48f, 0, -bh * .55f};
    one.foot = {side * bw * .55f, .6f, 0};
    one.beat = side > 0 ? 0.0f : .5f;
    one.r = r * 1.15f;
    make_leg(f, body, one, stuff);
    if (look.arms == NO_ARMS) continue;
    make_arm(f, side, r);
  }
  const Pose& pose = f.pose;
  // At a jut of 0 the neck goes straight up, at 1 it tips 70 degrees forward. With .5, a neck of
  // 10 reaches 5.7 ahead and 8.2 up.
  float way = degrees(70 * look[JUT]);
  Vec3 head{0,
            deep * (.2f + .6f * look[JUT]) + look[LOW] * hd * .5f + look[NECK] * std::sin(way) +
                pose.head_ahead,
            bh * .62f + hd * (.62f - .2f * look[JUT]) + look[NECK] * std::cos(way) -
                look[LOW] * hd - pose.head_down};
  if (look[NECK] > 2)
    stroke(f.relief, body, std::vector<Knot>{{{0, 0, bh * .4f}, hd * .5f}, {head, hd * .42f}},
           f.stuff(MAIN, BODY));
  // What leans forward still looks ahead.
  make_head(f, body.moved(head).bowed(degrees(-look[LEAN])), hd);
}
