#pragma once

// Precomputed tiling noise, because computing it for each pixel is too slow during play.

#include <vector>

#include "stage/tiles.h"

template <class Level>
class TilingNoise {
 public:
  static constexpr int BEYOND = 8;  // a tile's neighbours are known so far

  explicit TilingNoise(int tiles_wide) : tiles(tiles_wide), side(tiles * TILE_PIXELS) {}

  // know(x, y) tells each number.
  template <class Know>
  void fill(Know know) {
    levels_.resize(size_t(stride() * stride()));
    for (int y = -BEYOND; y < side + BEYOND; ++y)
      for (int x = -BEYOND; x < side + BEYOND; ++x)
        levels_[size_t((y + BEYOND) * stride() + x + BEYOND)] =
            Level(know((x + side) % side, (y + side) % side));
  }
  int stride() const { return side + 2 * BEYOND; }
  // The upper left pixel of a tile, anywhere.
  const Level* tile(int x, int y) const {
    auto within = [this](int i) { return (i % tiles + tiles) % tiles * TILE_PIXELS + BEYOND; };
    return &levels_[size_t(within(y) * stride() + within(x))];
  }

  const int tiles, side;

 private:
  std::vector<Level> levels_;
};
