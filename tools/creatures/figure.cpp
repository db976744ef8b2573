#include "creatures/figure.h"

#include "creatures/coat.h"
#include "creatures/parts.h"

namespace {

struct Angles {
  float by_side[5];  // to the viewer, half right, right, half away, away
};
// One for each Turning.
constexpr Angles ANGLES[] = {{{0, 45, 90, 135, 180}},
                             {{0, 36, 66, 144, 180}},
                             {{0, 34, 54, 148, 180}},
                             {{0, 30, 56, 150, 180}}};
// How far down the screen a pixel nearer to the viewer lies.
constexpr float USUAL_SLANT = 0.42f, FLAT_SLANT = 1.0f;
// Nearness counts less where a body points at the viewer, else heads would sink into the ground.
constexpr float SLANT_FACTORS[5] = {.80f, .92f, 1, .92f, .80f};

}  // namespace

Frame Figure::snapped(Frame frame) const {
  Vec2 at = relief.project(frame.at);
  frame.snap = {std::round(at.x) - at.x, std::round(at.y) - at.y};
  return frame;
}

Frame Figure::body_at(Vec3 at) const {
  Frame frame = root.moved(at);
  frame.at.z += std::min(pose.up, 1.0f);
  return snapped(frame.bowed(degrees(pose.bow)));
}

Stuff Figure::stuff(Role colour, uint8_t group) const {
  Stuff s;
  s.colour = colour;
  s.group = group;
  s.look = &look;
  s.matter = Matter(look[GLOSS]);
  return s;
}

Stuff Figure::skin(uint8_t group) const {
  Stuff s = stuff(MAIN, group);
  s.coat = lying_coat;
  return s;
}

void shape_figure(Figure& figure, int direction) {
  int side = direction <= 4 ? direction : 8 - direction;
  figure.mirrored = direction > 4;
  const Pose& pose = figure.pose;
  Turning turning = figure.look.plan->turning;
  float yaw = ANGLES[size_t(turning)].by_side[side];
  figure.relief.begin((turning == Turning::FLAT ? FLAT_SLANT : USUAL_SLANT) * SLANT_FACTORS[side]);

  figure.facing = wrap_angle(degrees(yaw + pose.turn)) * 180 / PI;
  Frame ground = Frame{}.turned(degrees(yaw));
  Frame root = Frame{}.turned(degrees(yaw + pose.turn));
  root.at = ground.ahead * pose.ahead;
  // The first pixel of a rise is the body's alone, then the feet leave the ground.
  root.at.z = std::max(0.0f, pose.up - 1) + figure.look[HOVER] * (1 - pose.fall);
  if (pose.roll != 0) {
    root = root.tilted(degrees(pose.roll));
    root.at.z += std::sin(degrees(std::abs(pose.roll))) * figure.look[BW] * .8f;
  }
  constexpr float MAX_WIDENING = 1.16f;  // so that a collapsed creature fits its frame
  float wide = std::min(1 / std::sqrt(pose.squash), MAX_WIDENING);
  figure.root = root.stretched({wide, wide, pose.squash});

  figure.look.plan->shape(figure);
  print_marks(figure);
  dress(figure);
}
