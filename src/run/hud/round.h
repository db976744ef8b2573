#pragma once

// Paints circles and rings on the interface's grid of 2 units.

#include "engine/canvas.h"
#include "engine/ui/style.h"

constexpr float GRID = 2;  // units
constexpr Colour NOTHING{0, 0, 0, 0};

// `colour_at` returns the colour at an offset from the centre, in units.
template <class ColourAt>
Pixels paint_round(float radius, ColourAt colour_at) {
  int half = int(std::ceil(radius / GRID));
  Pixels painted(2 * half, 2 * half);
  for (int y = 0; y < painted.h; ++y)
    for (int x = 0; x < painted.w; ++x) {
      Vec2 from_middle = Vec2{float(x - half) + 0.5f, float(y - half) + 0.5f} * GRID;
      painted.at(x, y) = packed(colour_at(from_middle));
    }
  return painted;
}

Pixels paint_ring(float radius);  // light on a darker one, visible on any background
Pixels paint_disc(float radius);
// A dark button in a golden ring; `on_sign` returns whether a pixel belongs to its sign.
Pixels paint_button(float radius, bool (*on_sign)(Vec2 at));
void draw_round(Canvas& canvas, const Picture& painted, Vec2 centre, Colour tint = {});
