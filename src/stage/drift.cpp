/*
 * Picks, for one tile of the scene, the places in three repeating patterns from which its drift is
 * read: two of smooth hills and one of fine grain. The patterns are made once, on the first
 * construction, and shared afterwards; the object gets pointers into them and their row lengths.
 * The hill patterns are 13 and 16 tiles wide, so that together they repeat only after 208 tiles.
 */
#include "stage/drift.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/random.h"
#include "stage/tiles.h"

namespace {

// A picture that goes on into itself, made of whole tiles.
template <class Level>
struct Pattern {
  int tiles, side;
  std::vector<Level> levels;

  explicit Pattern(int tiles_wide)
      : tiles(tiles_wide), side(tiles * TILE_PIXELS), levels(size_t(side * side)) {}
  const Level* tile(int x, int y) const {
    // The second `% tiles` brings negative positions into range: -1 of 13 gives 12.
    auto within = [this](int i) { return (i % tiles + tiles) % tiles; };
    return &levels[size_t((within(y) * side + within(x)) * TILE_PIXELS)];
  }
};

// Many flat hills and hollows anywhere: no lattice shows through.
Pattern<uint8_t> hills(int tiles, int salt) {
  constexpr float SPREAD = 28;  // of the levels around their middle
  Pattern<uint8_t> all(tiles);
  int side = all.side;
  std::vector<float> heights(all.levels.size());
  Random random{uint64_t(salt)};
  for (int i = 0; i < 2 * tiles * tiles; ++i) {
    float wide = 7 + 30 * random.unit() * random.unit(), high = 0.6f * wide;
    // Hills and hollows alternate, so that the sum stays around zero, as the scaling below
    // expects.
    float rise = (i % 2 ? wide : -wide);
    int cx = random.below(side), cy = random.below(side);
    for (int y = -int(high); y <= int(high); ++y) {
      float* row = &heights[size_t((cy + y + side) % side * side)];
      for (int x = -int(wide); x <= int(wide); ++x) {
        // 1 in the middle, 0 on the rim of the ellipse; in the corners of the box it is negative.
        float steep = 1 - float(x * x) / (wide * wide) - float(y * y) / (high * high);
        if (steep > 0) row[(cx + x + side) % side] += rise * steep;
      }
    }
  }
  float squares = 0;
  for (float height : heights) squares += height * height;
  float scale = SPREAD / std::sqrt(squares / float(heights.size()));
  for (size_t i = 0; i < heights.size(); ++i)
    all.levels[i] = uint8_t(std::clamp(128 + scale * heights[i], 0.f, 255.f));
  return all;
}

Pattern<int8_t> clots(int most) {
  Pattern<int8_t> all(4);
  // Each row shifts its clots of four by 5 cells, lest they form columns.
  for (int y = 0; y < all.side; ++y)
    for (int x = 0; x < all.side; ++x)
      all.levels[size_t(y * all.side + x)] =
          int8_t(std::lround(most * (1.2 * hash_unit(((x + 5 * y) & 63) >> 2, y, 35) +
                                     0.8 * hash_unit(x >> 1, y, 36) - 1)));
  return all;
}

}  // namespace

Drift::Drift(int tile_x, int tile_y, int seed) {
  static const Pattern first = hills(13, 1), second = hills(16, 2);
  static const Pattern grain = clots(GRAIN);
  // Keeps the multiples below far from overflow: at most 5 * 65535.
  seed &= 0xffff;
  first_ = first.tile(tile_x + seed, tile_y + 3 * seed);
  second_ = second.tile(tile_x - 5 * seed, tile_y + seed);
  grain_ = grain.tile(tile_x, tile_y);
  first_side_ = first.side;
  second_side_ = second.side;
  grain_side_ = grain.side;
}
