#pragma once

// Draws a soft overlay of varying density over the world: darkness, mist, dust.

#include <array>

#include "engine/canvas.h"

constexpr float IN_FRONT = 1e8f;  // sorts in front of everything else in its layer
constexpr int VEIL_COLUMNS = 48;  // at most
constexpr float VEIL_CELL = 48;   // world pixels between the points whose colours are asked for

// The canvas must be in world pixels. The points are fixed in the world, so that nothing shifts
// when the camera moves.
template <class ColourAt>
void draw_veil(Canvas& canvas, const Rect& seen, ColourAt colour_at) {
  float cell = std::max(VEIL_CELL, seen.w / (VEIL_COLUMNS - 2));
  float left = std::floor(seen.x / cell) * cell, top = std::floor(seen.y / cell) * cell;
  std::array<Colour, VEIL_COLUMNS + 1> above, below;
  auto fill_row = [&](std::array<Colour, VEIL_COLUMNS + 1>& row, float y) {
    for (size_t i = 0; left + (float(i) - 1) * cell < seen.right(); ++i)
      row[i] = colour_at(Vec2{left + float(i) * cell, y});
  };
  fill_row(above, top);
  for (float y = top; y < seen.bottom(); y += cell, above = below) {
    fill_row(below, y + cell);
    for (size_t i = 0; left + float(i) * cell < seen.right(); ++i)
      canvas.box({left + float(i) * cell, y, cell, cell},
                 {above[i], above[i + 1], below[i + 1], below[i]});
  }
}
