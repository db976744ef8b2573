#pragma once

// Where lakes end: half way between the middles of wet and dry tiles, so that shores are round, and
// wavering a little. What is painted and who wades follow the same line.

#include "stage/tiles.h"

constexpr int BANK = 4;  // pixels that are seen of the farther shore, which is higher

// How many pixels a place lies inside the line, whose bays `Drift` knows.
constexpr float inside_shore(float line, float bay) {
  return line + 0.5f * bay;
}
// And how many inside the water that one sees: a dark rim goes around it, and the bank hides what
// lies less than `BANK` pixels before the farther shore.
constexpr float water_depth(float inside, float inside_farther) {
  return std::min(inside - 1, inside_farther);
}

// The line in and around one tile.
class Shore {
 public:
  static constexpr float FARTHEST = 0.75f * TILE_PIXELS;  // inside or outside, before it wavers
  Shore(const TilesAround& lakes, int tile_x, int tile_y);

  // How many pixels a corner of a `Field` lies inside, negative outside.
  float corner(int x, int y) const;
  float depth(Vec2 pixel) const;  // of the water, anywhere on the tile

 private:
  int tile_x_, tile_y_;
  float wet_[3][3];  // for the middle of each tile; the line runs where it is zero between them
};
