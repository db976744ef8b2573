/*
 * Draws a soft foot as one stroke, sets a house on it in one of three forms, then adds the head
 * and two feelers. The house has its own tilted frame, which also serves as the trunk. The feelers
 * hang on the skull's frame, so they can only be drawn once make_head has run.
 */
#include "creatures/plans.h"

// A soft foot that carries a house: spiral, cone or a piece of rock.
void shape_snail(Figure& f) {
  const Look& look = f.look;
  const Pose& pose = f.pose;
  float bw = look[BW], bl = look[BL], bh = look[BH], hd = look[HD];
  float pull = pose.swing() * .8f;
  Frame body = f.body_at({0, 0, 0});
  Stuff skin = f.stuff(MAIN, BODY);
  skin.coat = length_coat;
  // `pull` is added in front and taken away behind, so the foot stretches at both ends while its
  // middle stays put.
  stroke(f.relief, body,
         std::vector<Knot>{{{0, bl * .7f + pull, 2.2f}, 2.5f},
                           {{0, 0, 2}, 3},
                           {{0, -bl * .7f, 1.6f}, 2.2f},
                           {{0, -bl * 1.25f - pull, 1}, .9f}},
         skin);

  Frame house = f.snapped(body.moved({0, -bl * .18f, 3 + bh * .75f}).bowed(degrees(-12)));
  Stuff shell = f.stuff(ACCENT, SHELL_GROUP);
  f.trunk = {house, {bw, bw, bh}, false, SHELL_GROUP};
  if (look.shape == Shape::SPIRAL) {
    ball(f.relief, house, {}, {bw * 1.06f, bw * 1.02f, bh}, shell);
    // The spiral on both sides.
    for (float side : {1.0f, -1.0f}) {
      std::vector<Knot> turns;
      for (int i = 0; i <= 12; ++i) {
        // Thirteen knots wind 12 * .82 = 9.84 radians, about one and a half turns, while the
        // radius shrinks from .70 to .10 bh. Meanwhile x grows from .78 to 1.09 bw, which keeps
        // the line out on the bulge of the shell.
        float a = float(i) * .82f, r = bh * (.70f - .05f * float(i));
        turns.push_back(
            {{side * bw * (.78f + .026f * float(i)), r * std::cos(a), r * std::sin(a)}, .6f});
      }
      stroke(f.relief, house, turns, shell.in(SECOND));
    }
  } else if (look.shape == Shape::CONE) {
    float tip = bh * 2.5f;
    for (int i = 0; i < 5; ++i) {
      // Five balls narrow upwards: t runs from 0 to .8, and the width falls from bw to about a
      // third of it. They overlap, so the cone has no gaps.
      float t = float(i) / 5;
      ball(f.relief, house, {0, -t * 3.4f, -bh * .3f + t * tip * .95f},
           {bw * (1 - .84f * t), bw * (1 - .84f * t), bh * .56f * (1 - .4f * t)},
           shell.in(i % 2 ? SECOND : ACCENT), {2.3f});
    }
  } else {
    shell.matter = ROCK;
    stone(f.relief, house, {0, 0, bh * .12f}, {bw * 1.05f, bw * 1.1f, bh * 1.15f}, BOULDER, shell);
  }
  Vec3 head{0, bl * .85f + hd * .25f + pull + pose.head_ahead, 2 + hd * .72f - pose.head_down};
  make_head(f, body.moved(head), hd);
  if (look[HORNS] || look[EARS]) return;
  // Its feelers; a row's own horns take their place.
  for (float side : {1.0f, -1.0f}) {
    Frame root = f.skull.frame.moved({side * hd * .4f, 0, hd * .8f});
    stroke(f.relief, root, std::vector<Knot>{{{}, .8f}, {{side * .8f, .2f, 2.6f}, .7f}},
           f.stuff(MAIN, HORN_GROUP));
    ball(f.relief, root, {side * .9f, .2f, 3.4f}, {.9f, .9f, .8f}, f.stuff(HORN, HORN_GROUP));
  }
}
