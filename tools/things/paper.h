#pragma once

// The canvas for painted things. Each pixel stores its material and light; colours and the outline
// are applied at the end, so that one drawing can be used with any material.

#include <array>
#include <cstdint>
#include <vector>

#include "engine/pixels.h"

enum class Tone : uint8_t { glint, light, base, shade, deep, line };

struct Material {
  std::array<Rgba, 6> tones;
  bool outlined = true;
};

// How much light falls on a surface that looks to the right by x, down by y and at us by z.
inline double light_on(double x, double y, double z) {
  return -0.40 * x - 0.53 * y + 0.74 * z;
}

// Lit from the upper left: lights turn toward yellow, shadows toward violet. A contrast below 1
// keeps large grounds quiet.
Material solid(Rgba colour, double contrast);
// See-through light without an outline; it thins out from glint to line.
Material glow(Rgba colour);

struct Cell {
  const Material* of = nullptr;
  Tone tone = Tone::base;
  explicit operator bool() const { return of != nullptr; }
  bool operator==(const Cell&) const = default;
};
Cell darker(Cell cell);
Cell lighter(Cell cell);

struct Paper {
  int w = 0, h = 0;
  std::vector<Cell> cells;

  Paper(int width, int height) : w(width), h(height), cells(size_t(width) * size_t(height)) {}
  bool operator==(const Paper&) const = default;
  bool inside(int x, int y) const { return x >= 0 && y >= 0 && x < w && y < h; }
  Cell get(int x, int y) const { return inside(x, y) ? cells[size_t(y * w + x)] : Cell{}; }
  void set(int x, int y, Cell cell) {
    if (inside(x, y)) cells[size_t(y * w + x)] = cell;
  }
};

// How a part meets what lies behind it: with a dark line, a soft shadow (heaps of like parts) or
// not at all (spots and stripes).
enum class Edge { none, soft, dark };
enum class Where { over, inside, behind };  // inside: only on what is painted already

struct Laying {
  Edge edge = Edge::none;
  Where where = Where::over;
  int shadow = 0;  // so many pixels below the part get one tone darker
};
void lay(Paper& paper, const Paper& part, const Laying& how);
// A smaller part, with its corner there.
void lay(Paper& paper, const Paper& part, int left, int top, const Laying& how);

Pixels develop(const Paper& paper);
