#pragma once

// The squares that the ground is painted in.

#include <algorithm>
#include <array>

#include "stage/palette.h"

constexpr float TILE = 48;       // world pixels
// Pixels of a tile's picture; everything that stands still uses the same size.
constexpr int TILE_PIXELS = 20;
constexpr float GROUND_SCALE = TILE / TILE_PIXELS;  // world pixels for each of them: 2.4

struct Tile {
  int x = 0, y = 0;
  bool operator==(const Tile&) const = default;
};

enum class Terrain : uint8_t { floor, wall, liquid, nothing };  // the last one around an arena
constexpr bool stops(Terrain terrain) {
  return terrain == Terrain::wall || terrain == Terrain::nothing;
}

inline Vec2 on_ground_pixel(Vec2 at) {
  return Vec2{std::round(at.x / GROUND_SCALE), std::round(at.y / GROUND_SCALE)} * GROUND_SCALE;
}

constexpr int floor_div(int a, int b) {
  return a / b - (a % b < 0);
}

// Which of the tiles around one hold something, two to each side: a bit for each, rows from the
// top, the lowest bit leftmost.
using TilesAround = std::array<uint32_t, 5>;

// Where a tile is painted, and its position for noise, so that patterns continue across
// neighbouring tiles.
struct TileSpot {
  Pixels& to;
  int x, y;
  int chance_x, chance_y;
};

template <class Paint>
void each_pixel(const TileSpot& spot, Paint paint) {
  for (int y = 0; y < TILE_PIXELS; ++y) {
    Rgba* row = &spot.to.at(spot.x, spot.y + y);
    for (int x = 0; x < TILE_PIXELS; ++x) paint(x, y, row[x]);
  }
}

// A value for each pixel of a tile and of some rows above and below it, interpolated between
// samples every ten pixels.
class Field {
 public:
  static constexpr int STEP = 10, BEYOND = 10;
  static constexpr int COLUMNS = TILE_PIXELS / STEP + 1, ROWS = COLUMNS + 2 * BEYOND / STEP;
  template <class Know>  // know(x, y) answers for a pixel's corner
  explicit Field(Know know) {
    float known[ROWS][COLUMNS];
    for (int j = 0; j < ROWS; ++j)
      for (int i = 0; i < COLUMNS; ++i) known[j][i] = float(know(i * STEP, j * STEP - BEYOND));
    fill(known);
  }
  float at(int x, int y) const {
    const float* row = &values_[size_t((y + BEYOND) * TILE_PIXELS)];
    constexpr int LAST = TILE_PIXELS - 1;
    // Extrapolated by one pixel at the sides.
    return x < 0 ? 2 * row[0] - row[1] : x > LAST ? 2 * row[LAST] - row[LAST - 1] : row[x];
  }

 private:
  void fill(const float (&known)[ROWS][COLUMNS]);
  std::array<float, TILE_PIXELS*(TILE_PIXELS + 2 * BEYOND)> values_;
};
