#pragma once

// A picture as plain memory: what painters paint, files hold and the canvas uploads.

#include <cstdint>
#include <span>
#include <string>
#include <vector>

struct Rgba {
  uint8_t r = 0, g = 0, b = 0, a = 0;
  bool operator==(const Rgba&) const = default;
};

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
  // Copies a whole picture; transparent pixels replace too.
  void put(int x, int y, const Pixels& from);
};

// Colours times their alpha, as the graphics card wants them.
void premultiply(std::span<Rgba> colours);

// Empty when the bytes are no PNG, broken, or larger than 8192 x 8192.
Pixels read_png(const std::string& bytes);
std::string write_png(const Pixels& pixels);
