/*
 * Draws a long back as one stroke of four knots, with legs in a bounding gait. `bound` arches the
 * back and shortens it at the same time, and `aside` bends it sideways for floating creatures.
 * Legs and head take their offsets from the same values, so they stay attached.
 */
#include "creatures/plans.h"

// A long supple back between short legs. It arches with every bound.
void shape_weasel(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float r = look[BW], bl = look[BL], leg = look[LEG];
  float behind = look_along_back(f);
  bool floats = look[HOVER] > 0;
  // The back arches twice in each walk cycle. `bound` runs from 0 to 1 here, so the arch grows by
  // up to 70%.
  float bound = pose.stride >= 0 ? .5f + .5f * std::sin(2 * TAU * pose.stride) : .15f * pose.sway;
  float arch = r * look[HUNCH] * (1 + .7f * bound), low = leg + r;
  // This changes `bl` itself: knots, legs, trunk and head below all use the shortened length.
  bl *= (1 - .12f * bound) * (1 - .4f * behind);  // from behind it would be a column
  // Floating ones wind from side to side.
  auto aside = [&](float along) {
    float wave = pose.stride >= 0 ? -TAU * pose.stride : pose.sway;
    return floats ? r * .9f * std::sin(along * 3.4f + wave) : 0;
  };
  Frame ground = f.body_at({0, 0, 0});
  Stuff skin = f.stuff(MAIN, BODY);
  skin.coat = length_coat;
  stroke(f.relief, ground,
         std::vector<Knot>{{{aside(.8f), bl * .8f, low + r * .3f}, r},
                           {{aside(.3f), bl * .3f, low + arch * .6f}, r * .94f},
                           {{aside(-.35f), -bl * .35f, low + arch}, r},
                           {{aside(-1), -bl, low}, r * .96f}},
         skin);
  for (float side : {1.0f, -1.0f})
    for (float end : {1.0f, -1.0f}) {
      float y = bl * (end > 0 ? .74f : -.92f);
      Leg one;
      one.hip = {side * r * .55f + aside(end), y, low - r * .3f};
      one.foot = {side * (r * .7f + look[SPRAWL]) + aside(end), y + .4f, 0};
      one.beat = end > 0 ? 0.0f : .5f;  // both at once: it bounds
      one.beat += side > 0 ? .08f : 0;
      one.r = look[LEGW];
      Stuff stuff = f.stuff(MAIN, BODY);
      // Besides the far side, the rear legs are hidden when the creature faces the viewer, and the
      // front ones when it faces away.
      bool hidden = f.is_far(side) || (f.away() < 30 && end < 0) || (f.away() > 150 && end > 0);
      if (hidden) stuff.group = FAR_LEGS, stuff.darker = 1;
      make_leg(f, ground, one, stuff);
    }
  f.trunk = {ground.moved({0, -bl * .12f, low + arch * .8f}), {r, bl * .95f, r}};
  f.trunk.collar = .62f;
  // Same sideways offset and height as the first knot of the back, where the neck begins.
  carry_head(f, ground.moved({aside(.8f), 0, low + r * .3f}), {r, bl, r}, behind);
}
