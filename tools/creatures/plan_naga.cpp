/*
 * Builds an upright trunk on a tail, then arms where the look has them, an optional neck and the
 * head. The curl flag picks between a tail rolled up under the body and one that snakes over the
 * ground, and also sets how high the body stands. f.trunk is filled early because press_trunk is
 * given no frame or size of its own.
 */
#include "creatures/plans.h"

// Upright on a tail that lies on the ground in a bow; with arms, or with a belly and a curled tail.
void shape_naga(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bh = look[BH], bl = look[BL], hd = look[HD], thick = look[LEGW];
  bool curl = look.shape == Shape::SEAHORSE;
  float wave = pose.stride >= 0 ? TAU * pose.stride : pose.sway * .4f;
  float base = curl ? thick * 4 : thick * 1.5f;
  Frame body =
      f.body_at({0, 0, base + bh * .8f + (curl ? 1.4f * hop_of(f) : 0)}).bowed(degrees(look[LEAN]));
  f.trunk = {body, {bw, bw * .9f, bh}, true};
  Stuff skin = f.stuff(MAIN, BODY);
  skin.coat = length_coat;
  if (curl) {  // forward under the belly and up again
    // Adding tip to the last three knots lifts the end of the tail while the bend under the belly
    // holds still.
    float tip = 1.4f * pose.tail, low = -bh * .9f;
    stroke(f.relief, body,
           std::vector<Knot>{{{0, -bw * .1f, -bh * .4f}, bw * .8f},
                             {{0, -bw * .9f, low - thick}, thick * 1.15f},
                             {{0, -bw * .7f, low - thick * 2.8f}, thick * .95f},
                             {{0, bw * .7f, low - thick * 3.2f}, thick * .8f},
                             {{0, bw * 1.7f, low - thick * 2 + tip}, thick * .65f},
                             {{0, bw * 1.3f, low - thick * .6f + tip}, thick * .5f},
                             {{0, bw * .6f, low - thick * 1.2f + tip}, .8f}},
           skin.of(TAIL_GROUP));
    if (!look[BACK])
      card(f.relief, body, {0, -bw * .7f, 0}, {0, -bw * 1.1f, bh * .2f}, {0, 0, bh * .7f}, WEB,
           f.stuff(ACCENT, BACK_GROUP));
  } else {
    // The tail gets its own frame without the body's lean, so it lies flat however far the trunk
    // is bowed.
    Frame ground = f.body_at({0, 0, 0});
    std::vector<Knot> knots = {{{0, 0, base + bh * .3f}, bw * .8f},
                               {{0, -.6f, thick}, thick * 1.3f}};
    // The side bend spans 5 radians, less than one full wave, and wave slides it along the tail.
    // The lift grows with t squared: at full pose.tail the middle rises by 1 and the tip by 4,
    // while the radius thins to .35 thick.
    for (int i = 1; i <= 6; ++i) {
      float t = float(i) / 6, x = bl * .42f * std::sin(t * 5 + wave);
      knots.push_back(
          {{x, -bl * .95f * t * pose.tail_length, thick * (1 - .5f * t) + t * t * 4 * pose.tail},
           thick * (1.2f - .85f * t)});
    }
    stroke(f.relief, ground, knots, skin);
  }
  skin = f.skin(BODY);
  skin.coat = upright_coat;
  press_trunk(f, skin, {2.1f, curl ? .1f : -.08f});
  if (look.arms != NO_ARMS && !curl)
    for (float side : {1.0f, -1.0f}) make_arm(f, side, thick * .8f);
  Vec3 head{0, bw * .2f + pose.head_ahead, bh * .66f + hd * .6f + look[NECK] - pose.head_down};
  if (look[NECK] > 1)
    stroke(f.relief, body, std::vector<Knot>{{{0, 0, bh * .4f}, hd * .55f}, {head, hd * .45f}},
           f.stuff(MAIN, BODY));
  // Bowing back by LEAN cancels the trunk's lean and keeps the head level.
  make_head(f, body.moved(head).bowed(degrees(-look[LEAN])), hd);
}
