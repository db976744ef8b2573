#pragma once

// A picture as plain pixels in memory.

#include <cmath>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths.h"

struct Rgba {
  uint8_t r = 0, g = 0, b = 0, a = 0;
  bool operator==(const Rgba&) const = default;
};

// For components from 0 to 1. Halves are rounded up, on which several tones depend.
inline Rgba packed(Colour c) {
  auto level = [](float v) { return uint8_t(std::round(v * 255)); };
  return {level(c.r), level(c.g), level(c.b), level(c.a)};
}
inline Colour colour_of(Rgba c) {
  return {float(c.r) / 255, float(c.g) / 255, float(c.b) / 255, float(c.a) / 255};
}
// "#6f8a4f"; nothing for any other format.
std::optional<Rgba> read_hex(std::string_view text);

struct Pixels {
  int w = 0, h = 0;
  std::vector<Rgba> data;  // rows from the top

  Pixels() = default;
  Pixels(int width, int height) : w(width), h(height), data(size_t(width) * size_t(height)) {}

  bool empty() const { return data.empty(); }
  bool inside(int x, int y) const { return x >= 0 && y >= 0 && x < w && y < h; }
  Rgba& at(int x, int y) { return data[size_t(y) * size_t(w) + size_t(x)]; }
  const Rgba& at(int x, int y) const { return data[size_t(y) * size_t(w) + size_t(x)]; }
  // Transparent outside, so that painters need no border tests.
  Rgba get(int x, int y) const { return inside(x, y) ? at(x, y) : Rgba{}; }
  void set(int x, int y, Rgba colour) {
    if (inside(x, y)) at(x, y) = colour;
  }
  // Copies a whole picture, including transparent pixels.
  void put(int x, int y, const Pixels& from);
};

// Multiplies colours by their alpha, as the renderer expects.
void premultiply(std::span<Rgba> colours);

// Empty if the bytes are not a valid PNG, or if it is larger than 8192 x 8192.
Pixels read_png(const std::string& bytes);
std::string write_png(const Pixels& pixels);
