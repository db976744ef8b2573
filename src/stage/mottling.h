#pragma once

// The soft patches of light and dark that every ground is mottled with, and how its rims fray.

#include <cstdint>

// Two tiling patterns of different lengths are added, so that the sum repeats only after 208 tiles,
// too far apart to notice. A pixel costs three table lookups.
class Mottling {
 public:
  static constexpr int LEVELS = 64, MIDDLE_LEVEL = LEVELS / 2;

  Mottling(int tile_x, int tile_y, int seed);
  // From dark to light for each pixel of the tile, mostly near the middle.
  int at(int x, int y) const {
    return (first_[y * first_side_ + x] + second_[y * second_side_ + x] + grain(x, y)) >> 3;
  }
  // Fine grain that roughens edges: -1 to 1.
  float fray(int x, int y) const { return float(grain(x, y)) / GRAIN; }
  // How far a rim is displaced, in pixels, mostly within 3 either way. Also valid a few pixels
  // beyond the tile.
  float bay(int x, int y) const { return 0.125f * float(bays_[y * bays_side_ + x]); }

 private:
  static constexpr int GRAIN = 6;
  int grain(int x, int y) const { return grain_[y * grain_side_ + x]; }

  const uint8_t *first_, *second_;
  const int8_t *grain_, *bays_;
  int first_side_, second_side_, grain_side_, bays_side_;
};
