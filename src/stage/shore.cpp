#include "stage/shore.h"

#include "engine/random.h"
#include "stage/mottling.h"

namespace {

constexpr float MAX_WAVER = 4;  // pixels
constexpr int STEP = Field::STEP;

// A weighted average of the surrounding tiles, which rounds off corners and tips.
float wetness(const TilesAround& lakes, int x, int y) {
  constexpr int TILE_WEIGHTS[] = {12, 2,
                                  1};  // of the tile itself, of those beside it and at its corners
  int sum = 0;
  for (int dy = -1; dy <= 1; ++dy)
    for (int dx = -1; dx <= 1; ++dx) {
      int share = TILE_WEIGHTS[dx * dx + dy * dy];
      sum += lakes[size_t(y + dy)] >> (x + dx) & 1 ? share : -share;
    }
  return float(sum) / 32;  // scaled so that it changes by one tile's width per tile
}

}  // namespace

Shore::Shore(const TilesAround& lakes, int tile_x, int tile_y) : tile_x_(tile_x), tile_y_(tile_y) {
  for (int y = 0; y < 3; ++y)
    for (int x = 0; x < 3; ++x) wet_[y][x] = wetness(lakes, x + 1, y + 1);
}

// Corners are alternately between two tiles and in the middle of one.
float Shore::corner(int x, int y) const {
  static_assert(TILE_PIXELS == 2 * STEP);
  int column = x / STEP, row = y / STEP;
  const float *upper = wet_[(row + 1) / 2], *lower = wet_[(row + 2) / 2];
  int left = (column + 1) / 2, right = (column + 2) / 2;
  float wet = (upper[left] + upper[right] + lower[left] + lower[right]) / 4;
  double waver = hash_unit(2 * tile_x_ + column, 2 * tile_y_ + row, 32) - 0.5;
  return float(TILE_PIXELS * wet + MAX_WAVER * waver);
}

float Shore::depth(Vec2 pixel) const {
  Mottling mottling(tile_x_, tile_y_, 0);
  auto inside = [&](Vec2 at) {
    int left = int(std::floor(at.x / STEP)) * STEP, top = int(std::floor(at.y / STEP)) * STEP;
    float right = (at.x - float(left)) / STEP, down = (at.y - float(top)) / STEP;
    float upper = mix(corner(left, top), corner(left + STEP, top), right);
    float lower = mix(corner(left, top + STEP), corner(left + STEP, top + STEP), right);
    return inside_shore(mix(upper, lower, down),
                        mottling.bay(int(std::floor(at.x)), int(std::floor(at.y))));
  };
  return water_depth(inside(pixel), inside(pixel - Vec2{0, BANK}));
}
