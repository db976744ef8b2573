#pragma once

// Shorelines: half way between the centres of wet and dry tiles, so that shores are round, and
// slightly irregular. Painting and wading use the same line.

#include "stage/tiles.h"

constexpr int BANK = 4;  // visible height of the bank on the far shore, in pixels

// Distance inside the shoreline, in pixels, including the irregularities from `Mottling`.
constexpr float inside_shore(float line, float bay) {
  return line + 0.5f * bay;
}
// Distance inside the visible water, which has a dark rim and is covered by the bank for `BANK`
// pixels at the far shore.
constexpr float water_depth(float inside, float inside_farther) {
  return std::min(inside - 1, inside_farther);
}

// The line in and around one tile.
class Shore {
 public:
  static constexpr float MAX_DISTANCE = 0.75f * TILE_PIXELS;  // inside or outside, before it wavers
  Shore(const TilesAround& lakes, int tile_x, int tile_y);

  // The value for a corner of a `Field`: pixels inside the shore, negative outside.
  float corner(int x, int y) const;
  float depth(Vec2 pixel) const;  // of the water, anywhere on the tile

 private:
  int tile_x_, tile_y_;
  float wet_[3][3];  // for the middle of each tile; the line runs where it is zero between them
};
