/*
 * Builds two trunks in turn: a lower one on four legs, then an upright chest that carries arms and
 * head. press_trunk and make_arm are given no frame, so f.trunk has to name the right trunk before
 * they are called.
 */
#include "creatures/plans.h"

// Four legs and, where others have a neck, a second trunk with arms.
void shape_centaur(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], hd = look[HD];
  float behind = look_along_back(f);
  Frame body = f.body_at({0, 0, look[LEG] + bh * .85f});
  Trunk lower = {body, {bw, bl, bh}};
  f.trunk = lower;
  press_trunk(f, f.skin(BODY));
  make_four_legs(f, behind);

  float tall = look[NECK];
  Frame chest = f.snapped(body.moved({0, bl * .62f, bh * .4f + tall * .8f}));
  f.trunk = {chest, {bw * .88f, bw * .74f, tall}, true};
  Stuff skin = f.skin(BODY);
  skin.coat = upright_coat;
  ball(f.relief, chest, {}, f.trunk.half, skin, {2.1f, -.1f});
  if (look.arms != NO_ARMS)
    for (float side : {1.0f, -1.0f}) make_arm(f, side, look[LEGW]);
  make_head(f, chest.moved({0, .6f + pose.head_ahead, tall * .72f + hd * .6f - pose.head_down}),
            hd);
  // Put back once the arms are made, so that the figure ends up with the lower body as its trunk.
  f.trunk = lower;
  f.trunk.collar = .66f;
}
