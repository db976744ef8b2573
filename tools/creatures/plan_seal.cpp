/*
 * Draws a legless body with a raised chest: two balls, a stroke that narrows towards the rear,
 * flippers and a head. A single swing value lifts the body and moves the flippers. The view is
 * settled before the first shape, since everything after it is projected through that view.
 */
#include "creatures/plans.h"

// Chest up, flippers out, the rest drags behind.
void shape_seal(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], hd = look[HD];
  float pull = pose.swing(), behind = look_along_back(f);
  Frame body = f.body_at({0, 0, bh * .92f + std::max(0.0f, pull)});
  f.trunk = {body, {bw, bl, bh}};
  Stuff skin = f.skin(BODY);
  ball(f.relief, body, {0, -bl * .1f, 0}, {bw, bl, bh}, skin, {2, .08f});
  ball(f.relief, body, {0, bl * .38f, bh * .35f}, {bw * .86f, bl * .5f, bh * 1.02f}, skin);
  stroke(f.relief, body,
         std::vector<Knot>{{{0, -bl * .7f, -bh * .2f}, bw * .6f},
                           {{0, -bl * 1.3f, -bh * .5f}, bw * .34f}},
         f.stuff(MAIN, BODY));
  if (!look[TAIL])
    for (float side : {1.0f, -1.0f})
      card(f.relief, body, {side * .4f, -bl * 1.2f, -bh * .5f},
           {side * 3.2f, -4.4f, 1 + 5 * pose.tail}, {1.5f, 1, 0}, PETAL, f.stuff(MAIN, TAIL_GROUP));
  for (float side : {1.0f, -1.0f}) {
    // `rise` lifts both flippers alike, while `swing` carries the sign of the side: a pull of 1
    // moves one 1.6 forward and the other 1.6 back.
    float rise = std::max(0.0f, pose.arms) * 5, swing = pull * side * 1.6f;
    card(f.relief, body, {side * bw * .72f, bl * .32f, -bh * .3f},
         {side * look[ARM], 1.4f + swing + pose.reach * 3, -bh * .55f + rise}, {.4f, 2.0f, .4f},
         PETAL, f.stuff(MAIN, f.is_far(side) ? FAR_LEGS : LIMB));
  }
  hd *= 1 - .14f * behind;
  // From behind the head sinks: with `behind` at 1 its own share of the height drops from .55 to
  // -.15 of `hd`.
  Vec3 head{0, bl * .52f + pose.head_ahead,
            bh * 1.0f + hd * (.55f - .7f * behind) + look[NECK] - pose.head_down};
  if (look[NECK] > 1)
    stroke(f.relief, body,
           std::vector<Knot>{{{0, bl * .42f, bh * .7f}, hd * .6f}, {head, hd * .46f}},
           f.stuff(MAIN, BODY));
  make_head(f, body.moved(head), hd);
}
