/*
 * Sets a leaning body on two thin legs and adds foot pads, folded wings, a short tail and the
 * head. Wings and tail are fallbacks: a row that names its own turns them off here. Hips, wings
 * and neck follow the leaning body frame, and the head is turned back by the lean so that it looks
 * ahead.
 */
#include "creatures/plans.h"

// Two thin legs, folded wings at the sides; the head sits on the body or on a neck.
void shape_bird(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], leg = look[LEG], hd = look[HD];
  Frame body = f.body_at({0, 0, leg + bh * .92f}).bowed(degrees(look[LEAN]));
  f.trunk = {body, {bw, bl, bh}};

  Stuff skin = f.skin(BODY);
  skin.coat = upright_coat;
  press_trunk(f, skin, {2, .1f});
  Stuff feet = f.stuff(role_or(look[HOOF], HORN), EXTRA);
  for (float side : {1.0f, -1.0f}) {
    Leg one;
    one.hip = {side * bw * .36f, 0, -bh * .6f};
    one.foot = {side * bw * .42f, .3f, 0};
    one.beat = side > 0 ? 0.0f : .5f;
    one.r = look[LEGW];
    one.paw = false;
    Stuff stuff = feet;
    if (f.is_far(side)) stuff.group = FAR_LEGS, stuff.darker = 1;
    make_leg(f, body, one, stuff);
    // The pad goes where foot_of finds this leg's foot, counted from the root and not from the
    // leaning body, so `one` has to be filled in before.
    ball(f.relief, f.snapped(f.root.moved(foot_of(f, one))), {0, 1, .8f},
         {one.r * 1.5f, one.r * 2, .9f}, stuff);

    if (look[WING]) continue;
    // Folded wings lift a little when the pose spreads them.
    float spread = std::max(0.0f, pose.wings) * 68 + std::abs(std::min(0.0f, pose.wings)) * 24;
    // Wings at .5 lift by 34 degrees, at -.5 by 12; -side mirrors the turn.
    Frame wing =
        body.moved({side * bw * .82f, -bl * .05f, bh * .35f}).tilted(degrees(-side * spread));
    Stuff feathers = f.stuff(MAIN, f.is_far(side) ? WING_FAR : WING_GROUP);
    ball(f.relief, wing, {side * .3f, -bl * .18f, -bh * .42f}, {bw * .30f, bl * .72f, bh * .62f},
         feathers, {2, -.2f});
  }
  // A short tail, unless the row grows another.
  if (!look[TAIL])
    card(f.relief, body, {0, -bl * .8f, bh * .1f}, {0, -bl * .75f, bh * .32f}, {bw * .45f, 0, 0},
         FEATHER, f.stuff(MAIN, TAIL_GROUP));

  // From 12 degrees off upright at a jut of 0 to 76, nearly level, at 1.
  float way = degrees(12 + 64 * look[JUT]);
  Vec3 head{0, bl * (.28f + .4f * look[JUT]) + look[NECK] * std::sin(way) + pose.head_ahead,
            bh * .62f + hd * .45f + look[NECK] * std::cos(way) - pose.head_down - look[LOW] * hd};
  if (look[NECK] > 1) {
    Vec3 chest{0, bl * .25f, bh * .4f};
    // The middle knot lies .5 ahead of the straight line, which bends the neck slightly.
    stroke(f.relief, body,
           std::vector<Knot>{{chest, hd * .72f},
                             {mix(chest, head, .5f) + Vec3{0, .5f, 0}, hd * .55f},
                             {head, hd * .55f}},
           f.stuff(MAIN, BODY));
  }
  make_head(f, body.moved(head).bowed(degrees(-look[LEAN])), hd);
}
