#include "stage/cliffs.h"

#include "engine/random.h"

namespace {

constexpr int TOP_OVERLAP = 5;  // pixels of the top over the tiles behind it
constexpr int LAST = TILE_PIXELS - 1;
constexpr std::array<int, 6> CUT_CORNER = {6, 4, 3, 2, 1, 1}, FILLED_CORNER = {4, 2, 1, 1};

// Neighbouring pixels wear off alike, in runs of four.
int wear_depth(int along, int across, int salt) {
  double chance = hash_unit(along >> 2, across, salt);
  return (chance < 0.55) + (chance < 0.2);
}

uint64_t left_bits(int count) {
  return (1u << count) - 1;
}
uint64_t right_bits(int count) {
  return left_bits(count) << (TILE_PIXELS - count);
}

using Rows = std::array<uint64_t, TILE_PIXELS>;  // a bit for each pixel of a tile

// The pixels that rounding changes: convex corners lose some, concave ones are filled. Where two
// rocks only touch at a corner it stays sharp, so that they stay connected. `rock(x, y)` tells
// whether a neighbour is one, and with 0, 0 the tile itself.
template <class IsRock>
Rows corners_of(IsRock rock) {
  const bool here = rock(0, 0);
  Rows corners{};
  for (int end : {-1, 1})
    for (int side : {-1, 1}) {
      if (rock(side, 0) == here || rock(0, end) == here || rock(side, end) == here) continue;
      for (size_t i = 0; i < CUT_CORNER.size(); ++i) {
        int count = here ? CUT_CORNER[i] : FILLED_CORNER[i];
        corners[end < 0 ? i : LAST - i] |= side < 0 ? left_bits(count) : right_bits(count);
      }
    }
  return corners;
}

// The pixels that have worn off a rock's free sides, except the lower one. `left` and `top` are the
// tile's first pixels. Nothing wears off beside a corner that is filled in, or a gap would part the
// two.
template <class IsRock>
Rows eroded_pixels(IsRock rock, int left, int top) {
  Rows gone{};
  if (!rock(0, 0)) return gone;
  const bool north = rock(0, -1), south = rock(0, 1), west = rock(-1, 0), east = rock(1, 0);
  auto open = [&](int i, bool filled_before, bool filled_after) {
    constexpr int FILLED_ROWS = int(FILLED_CORNER.size());
    return !(filled_before && i < FILLED_ROWS) && !(filled_after && i > LAST - FILLED_ROWS);
  };
  for (int i = 0; i < TILE_PIXELS; ++i) {
    if (!west && open(i, north && rock(-1, -1), south && rock(-1, 1)))
      gone[size_t(i)] |= left_bits(wear_depth(top + i, left, 72));
    if (!east && open(i, north && rock(1, -1), south && rock(1, 1)))
      gone[size_t(i)] |= right_bits(wear_depth(top + i, left, 73));
    if (!north && open(i, west && rock(-1, -1), east && rock(1, -1)))
      for (int row = 0; row < wear_depth(left + i, top, 71); ++row) gone[size_t(row)] |= 1u << i;
  }
  return gone;
}

// The colours of a tile's rocks, pixel by pixel. Transparent means that something else shows.
struct RaisedRocks {
  const TileSpot& spot;
  const RockShape& shape;
  const CliffPictures& cliff;
  const Mottling& mottling;
  const bool is_step;  // on top of other rocks

  bool covers(int x, int y) const { return shape.at(x, y) || shape.at(x, y + TOP_OVERLAP); }
  bool is_side(int x, int y) const { return !covers(x - 1, y) || !covers(x + 1, y); }

  // The shadow on the ground beside them.
  Rgba shade(Rgba ground, int x, int y) const {
    auto falls = [&](int from, int to) {
      for (int far = from; far <= to; ++far)
        if (shape.at(x - far, y - 1 - 2 * far)) return true;
      return false;
    };
    if (falls(0, 3)) return darker(ground, 10);
    const bool beside_step =
        is_step && (covers(x + 1, y) || covers(x + 2, y) || covers(x, y + 1) || covers(x, y + 2));
    return falls(4, 6) || beside_step ? darker(ground, 13) : ground;
  }

  // The front, whose upper edge is broken.
  Rgba front(int x, int y, int above_foot) const {
    const int across = spot.chance_x + x, foot = spot.chance_y + y + above_foot;
    const int row = FACE_HEIGHT - above_foot;
    Rgba colour = cliff.face.at((across + foot * 5) & (FACE_WIDTH - 1), row);
    const int hangs = 1 + int(cliff.overhang * hash_unit(across >> 1, foot, 74));
    if (cliff.overhang && row <= hangs + 1) colour = row > hangs ? cliff.fringe_dark : cliff.fringe;
    if (row == 0) colour = cliff.rim;
    if (!colour.a || !is_side(x, y)) return colour;
    return is_step ? darker(colour, 10) : cliff.outline;
  }

  Rgba top(int x, int y) const {
    if (is_side(x, y) || !covers(x, y - 1))
      return !is_step ? cliff.outline : covers(x + 1, y) ? cliff.rim : cliff.tones[2];
    if (Rgba stone = is_step ? Rgba{} : kerb(x, y); stone.a) return stone;
    if (!covers(x, y - 5) || !covers(x - 4, y)) return cliff.tones[2];
    if (!covers(x + 3, y)) return cliff.tones[0];
    const int across = spot.chance_x + x, down = spot.chance_y + y;
    if (Rgba thing = cliff.top.at(across & (TOP_SIDE - 1), down & (TOP_SIDE - 1)); thing.a)
      return thing;
    const int level = mottling.at(x, y) - Mottling::MIDDLE_LEVEL;
    return cliff.tones[level < -5 ? 0 : level < 4 ? 1 : 2];
  }

  // The stones along the edge of the top.
  Rgba kerb(int x, int y) const {
    auto inside = [&](int i, int k) {
      return shape.was_at(i, k) || shape.was_at(i, k + TOP_OVERLAP);
    };
    constexpr int KERB_DEPTH = KERB + 1;  // most pixels lie farther inside
    if (inside(x, y - KERB_DEPTH) && inside(x - KERB_DEPTH, y) && inside(x + KERB_DEPTH, y))
      return {};
    for (int row = 0; row < KERB; ++row) {
      const int far = row + 2;  // behind the outline
      if (!inside(x, y - far)) return cliff.kerb.at((spot.chance_x + x) & (FACE_WIDTH - 1), row);
      if (!inside(x - far, y) || !inside(x + far, y))
        return cliff.kerb.at((spot.chance_y + y) & (FACE_WIDTH - 1), row);
    }
    return {};
  }
};

}  // namespace

RockShape::RockShape(const TilesAround& rocks, int tile_x, int tile_y) {
  for (int dy = -1; dy <= 1; ++dy)
    for (int dx = -1; dx <= 1; ++dx) {
      auto rock = [&](int x, int y) {
        return (rocks[size_t(dy + y + 2)] >> (dx + x + 2) & 1) != 0;
      };
      const Rows corners = corners_of(rock);
      const Rows gone =
          eroded_pixels(rock, (tile_x + dx) * TILE_PIXELS, (tile_y + dy) * TILE_PIXELS);
      for (size_t y = 0; y < TILE_PIXELS; ++y) {
        uint64_t row = (rock(0, 0) ? (1u << TILE_PIXELS) - 1 : 0) ^ corners[y];
        size_t at = size_t((dy + 1) * TILE_PIXELS) + y;
        whole_[at] |= row << ((dx + 1) * TILE_PIXELS);
        rows_[at] |= (row & ~gone[y]) << ((dx + 1) * TILE_PIXELS);
      }
    }
}

void paint_rocks(const TileSpot& spot, const RockShape& shape, const CliffPictures& cliff,
                 const Mottling& mottling, Rise rise) {
  const RaisedRocks rocks{spot, shape, cliff, mottling, rise == Rise::from_rocks};
  for (int x = 0; x < TILE_PIXELS; ++x) {
    int above_foot = 0;  // how high the pixel lies above the foot of the front
    for (int y = LAST + FACE_HEIGHT; y >= 0; --y) {
      above_foot = shape.was_at(x, y) ? above_foot + 1 : 0;
      if (y > LAST) continue;
      Rgba& pixel = spot.to.at(spot.x + x, spot.y + y);
      if (!rocks.covers(x, y)) {
        pixel = rocks.shade(pixel, x, y);
        continue;
      }
      const bool is_front = above_foot > 0 && above_foot <= FACE_HEIGHT;
      const Rgba front = is_front ? rocks.front(x, y, above_foot) : Rgba{};
      pixel = front.a ? front : rocks.top(x, y);
    }
  }
}
