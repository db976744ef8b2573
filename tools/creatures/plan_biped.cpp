#include "creatures/plans.h"

namespace {

// From the shoulder down to the hand; raised, struck down or stretched ahead as the pose says.
void make_arm(Figure& f, const Frame& body, float side, float length, float r, Stuff stuff) {
  const Look& look = f.look;
  float bw = look[BW], bh = look[BH];
  // Right and left don't hang alike: a body at rest leans on one side.
  float rise = f.pose.arms * (side > 0 ? 1.0f : .85f), reach = f.pose.reach;
  reach += .35f * f.pose.swing() * side;
  float a = degrees(-62 + 130 * rise + 40 * std::max(0.0f, reach));
  // In profile the near arm hangs ahead of the trunk, else it would hide it; long ones are walked
  // on.
  float ahead = length > 6 ? .55f : .22f;
  float before = f.in_profile() ? (f.is_far(side) ? 1.3f : 1.0f) * length * ahead : 0;
  Vec3 shoulder{side * bw * .86f, before * .5f, bh * .42f};
  Vec3 way{side * std::cos(a) * (1 - .6f * std::abs(reach)), .25f + before * .12f + reach * .95f,
           std::sin(a)};
  Vec3 hand = shoulder + direction(way) * length;
  Vec3 elbow = mix(shoulder, hand, .5f) + Vec3{side * .7f, -.6f, 0};
  stroke(f.relief, body,
         std::vector<Knot>{{shoulder, r * 1.05f}, {elbow, r * .85f}, {hand, r * .95f}}, stuff);
  uint8_t colour = look[TIP] ? role(look[TIP]) : look[CLAWC] ? role(look[CLAWC]) : stuff.colour;
  ball(f.relief, body, hand, Vec3{1, 1, 1} * (r * 1.3f), stuff.in(colour));
}

}  // namespace

// Upright on two legs: imps, apes, hares and small dragons.
void shape_biped(Figure& f) {
  const Look& look = f.look;
  float bw = look[BW], bh = look[BH], leg = look[LEG], r = look[LEGW], hd = look[HD],
        deep = look[BL];
  Frame body = f.body_at({0, 0, leg + bh * .85f}).bowed(degrees(look[LEAN]));
  f.trunk = {body, {bw, deep, bh}, true};

  Stuff skin = f.skin(BODY);
  skin.coat = upright_coat;
  ball(f.relief, body, {}, {bw, deep, bh}, skin, {2.2f, .12f});
  for (float side : {1.0f, -1.0f}) {
    Stuff stuff = f.stuff(0, BODY);
    if (f.is_far(side)) stuff.group = FAR_LEGS, stuff.darker = 1;
    Leg one;
    one.hip = {side * bw * .48f, 0, -bh * .55f};
    one.foot = {side * bw * .55f, .6f, 0};
    one.beat = side > 0 ? 0.0f : .5f;
    one.r = r * 1.15f;
    make_leg(f, body, one, stuff);
    if (look.arms == NO_ARMS) continue;
    Stuff arm = f.stuff(0, side > 0 ? LIMB : LIMB_2);
    if (f.is_far(side)) arm.darker = 1;
    make_arm(f, body, side, look[ARM], r, arm);
  }
  const Pose& pose = f.pose;
  Vec3 head{0, deep * .2f + pose.head_ahead + look[LOW] * hd * .5f,
            bh * .62f + hd * .62f + look[NECK] - look[LOW] * hd - pose.head_down};
  if (look[NECK] > 2)
    stroke(f.relief, body, std::vector<Knot>{{{0, 0, bh * .4f}, hd * .5f}, {head, hd * .42f}},
           f.stuff(0, BODY));
  // What leans forward still looks ahead.
  make_head(f, body.moved(head).bowed(degrees(-look[LEAN])), hd);
}
