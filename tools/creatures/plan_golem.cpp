/*
 * Stacks separate blocks into a walking figure: trunk, optional hunch, a foot, shoulder and fist
 * on each side, an optional core and the head. Except for the core, the blocks go through the lump
 * helper, which makes each a ball or a stone to suit the look's shape. The feet are placed from
 * the root and the other parts from the body frame.
 */
#include "creatures/plans.h"

// Loose blocks that hold together by will: stone, brick, metal or wood.
void shape_golem(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bh = look[BH], hd = look[HD], taper = .45f * look[TAPER];
  // TAPER shifts size from the feet to the fists: at 1 the fists grow by 45 percent and the feet
  // shrink by as much.
  float fist = look[ARM] * .66f * (1 + taper), foot_size = look[LEGW] * (1 - taper);
  auto lump = [&](const Frame& frame, Vec3 at, Vec3 half, Stuff stuff) -> void {
    if (look.shape == Shape::WOOD || look.shape == Shape::METAL) {
      stuff.matter = look.shape == Shape::WOOD ? FUR : METAL;
      ball(f.relief, frame, at, half, stuff, {2.5f});
      return;
    }
    stuff.matter = ROCK;
    stone(f.relief, frame, at, half * 1.1f, look.shape == Shape::BLOCK ? CUBE : BOULDER, stuff);
  };
  Frame body = f.body_at({0, 0, look[LEG] + bh * .9f});
  f.trunk = {body, {bw, bw * .78f, bh}, true};
  Stuff skin = f.skin(BODY);
  skin.coat = upright_coat;
  lump(body, {}, {bw, bw * .78f, bh}, skin);
  if (look[HUNCH] > 0)
    lump(body, {0, -bw * .45f, bh * .8f}, Vec3{bw * .8f, bw * .7f, bh * .7f} * look[HUNCH], skin);
  for (float side : {1.0f, -1.0f}) {
    Vec3 foot{side * bw * .55f, .5f, foot_size};
    if (pose.stride >= 0) {
      float t = TAU * (pose.stride + (side > 0 ? 0 : .5f));
      // The foot moves forward while it is lifted and back while it is down. At stride 0 one foot
      // is at its highest, 1.6, and the other, half a turn later, is on the ground.
      foot = foot + Vec3{0, 2 * std::sin(t), std::max(0.0f, 1.6f * std::cos(t))};
    }
    Stuff leg = f.stuff(MAIN, side > 0 ? LIMB : LIMB_2);
    if (f.is_far(side)) leg.darker = 1;
    leg.colour = foot_colour(look, leg.colour);
    lump(f.snapped(f.root), foot, {foot_size * 1.2f, foot_size * 1.35f, foot_size}, leg);

    float rise = pose.arms, swing = pose.swing() * side;
    Vec3 shoulder{side * (bw + fist * .1f), 0, bh * .5f};
    Vec3 hand{side * (bw + fist * (.75f - .5f * std::abs(rise))), .8f + pose.reach * 5 + swing,
              -bh * .35f + rise * bh * 1.9f + (rise > 0 ? fist * rise : 0)};
    // In body coordinates the ground lies at -(LEG + .9 bh). With fist 5, LEG 4 and bh 10 the
    // limit is 4 - 4 - 9 = -9, so a hand sent to -22.5 stops there.
    hand.z = std::max(hand.z, fist * .8f - look[LEG] - bh * .9f);  // the ground stops it
    Stuff arm = f.stuff(role(look[CLAW]), side > 0 ? LIMB_3 : LIMB_4);
    if (f.is_far(side)) arm.darker = 1;
    lump(body, shoulder, Vec3{1, 1, 1} * (fist * .78f), arm.of(uint8_t(EXTRA + 1 + (side > 0))));
    lump(body, hand, Vec3{1, 1, 1.05f} * fist, arm);
  }
  if (look[CORE] && f.away() < 100) {
    Stuff core = f.stuff(role(look[CORE]), EXTRA);
    core.matter = FLAME;
    ball(f.relief, body, {0, bw * .74f, -.1f * bh}, {1.6f, 1, 1.6f}, core);
  }
  float jut = look[JUT];
  // JUT slides the head from on top to in front: at 0 it is .18 bw ahead with the full neck, at 1
  // it is .98 bw ahead with no neck height.
  Vec3 head{0, bw * (.18f + .8f * jut) + pose.head_ahead,
            bh * .8f + hd * (.5f - .5f * jut) + look[NECK] * (1 - jut) - pose.head_down};
  Frame skull = f.snapped(body.moved(head));
  Vec3 half{hd, hd * .92f, hd * .86f};
  lump(skull, {}, half, f.stuff(MAIN, HEAD));
  // lump returns no spot, so one is taken around the skull instead.
  f.skull = plain_skull(skull, half, spot_around(f.relief, skull, hd * .95f, hd * .85f), HEAD);
  print_face(f, .44f, .05f, true);
}
