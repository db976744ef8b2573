#pragma once

// Circles and ellipses made of pixels as large as the ground's.

#include "engine/canvas.h"

// Snapped to the pixel grid.
void draw_pixel_disc(Canvas& canvas, Vec2 centre, float radius, Colour colour);
void draw_pixel_ring(Canvas& canvas, Vec2 centre, float radius, Colour colour);

// These lie around a creature's foot and move smoothly with it.
constexpr Colour SHADOW{0, 0, 0, 0.34f};
void draw_pool(Canvas& canvas, Vec2 foot, float radius, Colour colour);
inline void draw_shadow(Canvas& canvas, Vec2 foot, float radius, float strength = 1) {
  draw_pool(canvas, foot, radius, SHADOW.faded(strength));
}
// The area of a move on the ground, and its edge.
void draw_area(Canvas& canvas, Vec2 centre, float radius, Colour colour);
void draw_area_edge(Canvas& canvas, Vec2 centre, float radius, Colour colour);
enum class Ripple : uint8_t { whole, front };
void draw_ripple(Canvas& canvas, Vec2 foot, float radius, Colour colour, Ripple part);
