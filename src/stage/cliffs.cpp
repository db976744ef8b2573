#include "stage/cliffs.h"

#include "engine/random.h"
#include "stage/tiles.h"

namespace {

constexpr int LIFT = 4;  // pixels that the top rises above the tiles behind it
constexpr int LAST = TILE_PIXELS - 1;
constexpr std::array<int, TILE_PIXELS> ROUND = {5, 3, 2, 1, 1}, HOLLOW = {3, 1, 1};

// Neighbouring pixels wear off alike, in runs of four.
int worn(int along, int across, int salt) {
  double chance = hash_unit(along >> 2, across, salt);
  return (chance < 0.55) + (chance < 0.2);
}

uint64_t left_bits(int count) {
  return (1u << count) - 1;
}
uint64_t right_bits(int count) {
  return left_bits(count) << (TILE_PIXELS - count);
}

Rgba shaded(Rgba c, int part) {  // of 16; what is left is bluish
  auto less = [](int level, int k) { return uint8_t(level * k / 16); };
  return {less(c.r, part), less(c.g, part), less(c.b, std::min(16, part + 1)), c.a};
}

}  // namespace

RockShape::RockShape(const Around& rocks, int tile_x, int tile_y) {
  for (int dy = -1; dy <= 1; ++dy)
    for (int dx = -1; dx <= 1; ++dx) {
      auto rock = [&](int x, int y) { return rocks[size_t(dy + y + 2)][size_t(dx + x + 2)]; };
      bool here = rock(0, 0);
      bool north = rock(0, -1), south = rock(0, 1), west = rock(-1, 0), east = rock(1, 0);
      int from_x = (tile_x + dx) * TILE_PIXELS, from_y = (tile_y + dy) * TILE_PIXELS;
      uint64_t above[3] = {};  // what is worn off the upper edge, row by row
      if (here && !north)
        for (int x = 0; x < TILE_PIXELS; x += 4)
          for (int row = 0; row < worn(from_x + x, from_y, 71); ++row) above[row] |= 15u << x;
      for (int y = 0; y < TILE_PIXELS; ++y) {
        size_t up = size_t(y), down = size_t(LAST - y);
        uint64_t row = 0, gone = 0;
        if (here) {
          int left = 0, right = 0;
          if (!west && !north) left = ROUND[up];
          if (!east && !north) right = ROUND[up];
          if (!west && !south) left = std::max(left, ROUND[down]);
          if (!east && !south) right = std::max(right, ROUND[down]);
          row = 0xffff & ~left_bits(left) & ~right_bits(right);
          if (!west) gone |= left_bits(worn(from_y + y, from_x, 72));
          if (!east) gone |= right_bits(worn(from_y + y, from_x, 73));
          if (y < 3) gone |= above[y];
        } else {
          if (west && north) row |= left_bits(HOLLOW[up]);
          if (east && north) row |= right_bits(HOLLOW[up]);
          if (west && south) row |= left_bits(HOLLOW[down]);
          if (east && south) row |= right_bits(HOLLOW[down]);
        }
        size_t at = size_t((dy + 1) * TILE_PIXELS + y);
        whole_[at] |= row << ((dx + 1) * TILE_PIXELS);
        rows_[at] |= (row & ~gone) << ((dx + 1) * TILE_PIXELS);
      }
    }
}

void paint_rocks(const TileSpot& spot, const RockShape& shape, const CliffPictures& cliff) {
  auto covered = [&](int x, int y) { return shape.at(x, y) || shape.at(x, y + LIFT); };
  for (int x = 0; x < TILE_PIXELS; ++x) {
    int gx = spot.chance_x + x;
    int above_foot = 0;
    for (int y = LAST + FACE_HEIGHT; y > LAST; --y)
      above_foot = shape.was_at(x, y) ? above_foot + 1 : 0;
    for (int y = LAST; y >= 0; --y) {
      int gy = spot.chance_y + y;
      Rgba& pixel = spot.to.at(spot.x + x, spot.y + y);
      above_foot = shape.was_at(x, y) ? above_foot + 1 : 0;
      if (!covered(x, y)) {
        if (shape.at(x, y - 1) || shape.at(x - 1, y - 2) || shape.at(x - 2, y - 3))
          pixel = shaded(pixel, 10);
        else if (shape.at(x - 3, y - 5))
          pixel = shaded(pixel, 13);
        continue;
      }
      bool side = !covered(x - 1, y) || !covered(x + 1, y);
      if (above_foot > 0 && above_foot <= FACE_HEIGHT) {
        int row = FACE_HEIGHT - above_foot;
        int foot = gy + above_foot;
        Rgba face = cliff.face.at((gx + foot * 5) & (FACE_WIDTH - 1), row);
        int hangs = 1 + int(cliff.hangs * hash_unit(gx >> 1, foot, 74));
        if (cliff.hangs && row <= hangs + 1) face = row > hangs ? cliff.fringe_dark : cliff.fringe;
        if (row == 0) face = cliff.rim;
        if (face.a) {
          pixel = side ? cliff.outline : face;
          continue;
        }
      }
      if (side || !covered(x, y - 1))
        pixel = cliff.outline;
      else if (!covered(x, y - 2) || !covered(x - 2, y))
        pixel = cliff.rim;
      else
        pixel = cliff.top.at(gx & (TOP_SIDE - 1), gy & (TOP_SIDE - 1));
    }
  }
}
