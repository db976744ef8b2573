#include "stage/pixel_shapes.h"

#include <cmath>

#include "stage/tiles.h"

namespace {

float in_pixels(float length) {
  return std::round(length / GROUND_SCALE);
}

// Half of a row's width, in pixels.
float half_of(float radius, float row) {
  float down = row + 0.5f;
  return std::round(std::sqrt(std::max(0.f, radius * radius - down * down)));
}

void draw_run(Canvas& canvas, Vec2 centre, float left, float row, float wide, Colour colour) {
  Vec2 at{in_pixels(centre.x) + left, in_pixels(centre.y) + row};
  canvas.box({at.x * GROUND_SCALE, at.y * GROUND_SCALE, wide * GROUND_SCALE, GROUND_SCALE}, colour);
}

}  // namespace

void draw_pixel_disc(Canvas& canvas, Vec2 centre, float radius, Colour colour) {
  float r = in_pixels(radius);
  if (r < 1) return draw_run(canvas, centre, 0, 0, 1, colour);
  for (float row = -r; row < r; ++row) {
    float half = half_of(r, row);
    draw_run(canvas, centre, -half, row, 2 * half, colour);
  }
}

void draw_pixel_ring(Canvas& canvas, Vec2 centre, float radius, Colour colour) {
  float r = in_pixels(radius);
  for (float row = -r; row < r; ++row) {
    float half = half_of(r, row), beyond = half_of(r, row < 0 ? row - 1 : row + 1);
    float wide = std::max(1.f, half - beyond);
    draw_run(canvas, centre, -half, row, wide, colour);
    draw_run(canvas, centre, half - wide, row, wide, colour);
  }
}
