/*
 * Builds four tables of tiling noise once and gives each tile of ground its place in them. Random
 * hills and hollows are summed and scaled into two light patterns and one of rim offsets, while
 * hashed clots make the grain. The constructor only picks the starting points, so that the lookups
 * in the header stay mere indexing and adding.
 */
#include "stage/mottling.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

#include "engine/random.h"
#include "stage/tiling_noise.h"

namespace {

// Noise from many random hills and hollows, without a visible lattice.
struct Hills {
  int count;
  float least, more;  // half of their width in pixels, and how much wider they may be
};
// Two hills per tile for the light patterns, about 20 smaller ones per tile for the bays.
constexpr Hills FIRST{2 * 13 * 13, 9, 37}, SECOND{2 * 16 * 16, 9, 37}, BAYS{1000, 3, 6};

std::vector<float> raise(const Hills& hills, int side, int salt) {
  std::vector<float> heights(size_t(side * side));
  Random random{uint64_t(salt)};
  for (int i = 0; i < hills.count; ++i) {
    // The product of two random shares favours narrow hills: in FIRST the half width runs from 9
    // to 46 but averages about 18.
    float wide = hills.least + hills.more * random.unit() * random.unit(), high = 0.6f * wide;
    float rise = (i % 2 ? wide : -wide);
    int cx = random.below(side), cy = random.below(side);
    for (int y = -int(high); y <= int(high); ++y) {
      // Adding `side` before the remainder keeps it from going negative, so a hill across the
      // border continues at the opposite one.
      float* row = &heights[size_t((cy + y + side) % side * side)];
      for (int x = -int(wide); x <= int(wide); ++x) {
        float steep = 1 - float(x * x) / (wide * wide) - float(y * y) / (high * high);
        if (steep > 0) row[(cx + x + side) % side] += rise * steep;
      }
    }
  }
  return heights;
}

// Scales the values to this spread.
template <class Level>
TilingNoise<Level> noise_of(const Hills& hills, int tiles, int salt, float spread, float middle) {
  TilingNoise<Level> all(tiles);
  std::vector<float> heights = raise(hills, all.side, salt);
  float squares = 0;
  for (float height : heights) squares += height * height;
  // The root of the mean square becomes `spread`.
  float scale = spread / std::sqrt(squares / float(heights.size()));
  constexpr float MIN_LEVEL = std::numeric_limits<Level>::min(),
                  MAX_LEVEL = std::numeric_limits<Level>::max();
  all.fill([&](int x, int y) {
    return std::clamp(middle + scale * heights[size_t(y * all.side + x)], MIN_LEVEL, MAX_LEVEL);
  });
  return all;
}

TilingNoise<int8_t> clots(int most) {
  TilingNoise<int8_t> all(4);
  all.fill([&](int x, int y) {
    // The hashes weigh 1.2 and 0.8, less 1, so values run from -most to most.
    return std::lround(most * (1.2 * hash_unit((x + 5 * y) % all.side >> 2, y, 35) +
                               0.8 * hash_unit(x >> 1, y, 36) - 1));
  });
  return all;
}

const TilingNoise<int8_t>& bays() {
  static const TilingNoise all = noise_of<int8_t>(BAYS, 7, 3, 17, 0);
  return all;
}

}  // namespace

Mottling::Mottling(int tile_x, int tile_y, int seed) {
  static const TilingNoise first = noise_of<uint8_t>(FIRST, 13, 1, 28, 128);
  static const TilingNoise second = noise_of<uint8_t>(SECOND, 16, 2, 28, 128);
  static const TilingNoise grain = clots(GRAIN);
  // Keeps 5 * seed far from overflow. The seed shifts both patterns differently, so grounds differ
  // in their sum, too.
  seed &= 0xffff;
  first_ = first.tile(tile_x + seed, tile_y + 3 * seed);
  second_ = second.tile(tile_x - 5 * seed, tile_y + seed);
  grain_ = grain.tile(tile_x, tile_y);
  bays_ = bays().tile(tile_x, tile_y);
  first_side_ = first.stride();
  second_side_ = second.stride();
  grain_side_ = grain.stride();
  bays_side_ = bays().stride();
}
