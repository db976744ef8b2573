/*
 * Builds a legless creature from strokes and balls: two stacked coils, a tail tip, a neck rising
 * from the middle and a hood behind the head. The head's place is worked out first, and throat and
 * hood are measured from it. The trunk is stored just before make_head and stands for the coil.
 */
#include "creatures/plans.h"

// Without legs: it stands in a coil and spreads its hood.
void shape_cobra(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float r = look[BW], thick = look[LEGW], hd = look[HD];
  Stuff skin = f.stuff(MAIN, BODY);
  skin.coat = length_coat;
  Frame ground = f.body_at({0, 0, 0});
  auto round_of = [&](float radius, float z, float girth, uint8_t group) {
    std::vector<Knot> knots;
    for (int i = 0; i <= 10; ++i) {
      // Ten steps make eleven knots: the last falls on the first and closes the ring.
      float a = TAU * float(i) / 10 + .6f;
      knots.push_back({{radius * std::sin(a), radius * std::cos(a), z}, girth});
    }
    stroke(f.relief, ground, knots, skin.of(group));
  };
  round_of(r * .74f, thick * .9f, thick, BODY);
  // With a thickness of 2 this coil spans heights 2.76 to 6.44 and the lower one ends at 3.8, so
  // they overlap.
  round_of(r * .42f, thick * 2.3f, thick * .92f, LIMB);
  stroke(f.relief, ground,
         std::vector<Knot>{{{-r * .5f, -r * .6f, thick}, thick * .8f},
                           {{-r * 1.1f, -r * .8f, thick * .7f}, thick * .6f},
                           {{-r * 1.5f, -r * .4f, thick * 1.4f + 2 * pose.tail}, .6f}},
         skin.of(TAIL_GROUP));

  // The head looks over its hood, which spreads from the neck below.
  float top = thick * 2.4f + 4.5f + look[NECK] * .7f - pose.head_down;
  Vec3 head{0, 1.4f + pose.head_ahead, top + hd * .5f}, throat = head - Vec3{0, 1.7f, hd * 1.1f};
  stroke(
      f.relief, ground,
      std::vector<Knot>{{{0, -.6f, thick * 2}, thick}, {throat, thick * .9f}, {head, thick * .9f}},
      skin.of(LIMB_2));
  // Spread wings and an open mouth both widen the hood: 1 and 1 give 1.45.
  float spread = 1 + .25f * pose.wings + .2f * pose.mouth;
  Frame hood = ground.moved(head - Vec3{0, 2.2f, hd * 1.2f});
  Vec3 size{hd * 1.6f * spread, hd * .42f, hd * 1.2f};
  ball(f.relief, hood, {}, size, f.stuff(MAIN, SHELL_GROUP), {2, -.22f});
  if (f.from_behind())
    ball(f.relief, hood, {0, -size.y * .9f, 0}, {size.x * .3f, .8f, size.z * .5f},
         f.stuff(ACCENT, SHELL_GROUP));
  else  // its lining, with the scales of the throat
    ball(f.relief, hood, {0, size.y * .4f, -.2f}, {size.x * .80f, size.y, size.z * .86f},
         f.stuff(SECOND, SHELL_GROUP), {2, -.2f});
  f.trunk = {ground.moved({0, 0, thick * 2}), {r, r, thick * 2}};
  make_head(f, ground.moved(head), hd * .95f);
}
