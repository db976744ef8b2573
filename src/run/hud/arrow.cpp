/*
 * Paints a picture for each of sixteen directions on the first call, then picks the one nearest to
 * the wanted angle.
 */
#include "run/hud/arrow.h"

#include <array>

#include "run/hud/round.h"

namespace {

constexpr int DIRECTIONS = 16;
constexpr float SIZE = 12;  // from its middle to its tip
constexpr Colour LIT{0xffffff}, SHADED{0xb8b8b8};

// Signed distance inside an arrow that points to the right.
float inside(Vec2 at) {
  constexpr float SLOPE = 0.62f;
  // The smaller of the depths behind the flat back and the slanted sides: 0 at the tip, positive
  // inside and negative outside.
  return std::min(at.x + SIZE * 0.7f, (SIZE - at.x) * SLOPE - std::abs(at.y));
}

struct Arrows {
  std::array<Picture, DIRECTIONS> ways;

  Arrows() {
    for (int i = 0; i < DIRECTIONS; ++i) {
      Vec2 along = from_angle(TAU * float(i) / DIRECTIONS), across{-along.y, along.x};
      ways[size_t(i)].replace(paint_round(SIZE + 4, [&](Vec2 at) {
        // Turns the point into the arrow's own axes, so one shape serves all directions.
        float depth = inside({dot(at, along), dot(at, across)});
        if (depth <= -2.4f) return NOTHING;
        return depth <= 0 ? OUTLINE : at.y < 1 ? LIT : SHADED;
      }));
    }
  }
};

}  // namespace

void draw_arrow(Canvas& canvas, Vec2 middle, float angle, Colour colour) {
  static const Arrows all;
  // Angles may be negative or exceed a full turn: -PI / 2 gives -4, which wraps to 12.
  int way = int(std::lround(angle / TAU * DIRECTIONS));
  draw_round(canvas, all.ways[size_t((way % DIRECTIONS + DIRECTIONS) % DIRECTIONS)], middle,
             colour);
}

void draw_hopping_arrow(Canvas& canvas, Vec2 tip, float time, Colour colour) {
  float up = std::round(std::abs(std::sin(4 * time)) * 5) * GRID;
  draw_arrow(canvas, tip - Vec2{0, SIZE + up}, PI / 2, colour);
}
