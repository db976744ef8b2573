/*
 * Fills a tile with parts, pixel by pixel, from noise and hashes of the seed and of world
 * positions; no state is kept between calls. For irregular stones, stones_near gathers the middles
 * that can reach into the tile, Cells finds the nearest two for each pixel, and lay_stones turns
 * the difference of their distances into joints and edges. lay_rows needs no such search: it walks
 * along each pixel row from piece to piece.
 */
#include "stage/paving.h"

#include <algorithm>
#include <cmath>

#include "stage/noise.h"

namespace {

// Whether a stone is still there; missing ones are clustered.
bool lies(double x, double y, int column, int row, double cover, int seed) {
  // With cover 0.5 and noise 0.5 the sum is 0.4 plus a fifth of the hash, so the stone stays if
  // its hash is below 0.5.
  double ground = vnoise(x / 112 + 0.4 * y / 112, y / 88, seed + 620);
  return 0.8 * ground + 0.2 * hash_unit(column, row, seed + 621) < cover;
}

// --- Irregular stones: each pixel belongs to the nearest centre (Voronoi cells)

struct StoneKind {
  int wide, high;  // pixels, about
  float joint;     // half of its width
  bool lit;        // has a light edge where it faces the light
  double dark;     // share of the stones that are darker
};
constexpr StoneKind SLABS{26, 19, 0.8f, true, 0.25}, COBBLES{13, 9, 0.75f, true, 0.3},
    CRUST{33, 21, 0.6f, false, 0};

struct Stone {
  float x, y;  // its middle, from the tile's corner
  Part part;
};
constexpr int MAX_STONES = 32;
struct Stones {
  std::array<Stone, MAX_STONES> all;
  int count = 0;
};

// All that can reach into the tile.
Stones stones_near(const StoneKind& kind, double cover, int left, int top, int seed) {
  Stones stones;
  int last_row = floor_div(top + TILE_PIXELS + kind.high, kind.high);
  for (int row = floor_div(top - kind.high, kind.high); row <= last_row; ++row) {
    int aside = row & 1 ? kind.wide / 2 : 0;
    int last = floor_div(left + TILE_PIXELS + kind.wide - aside, kind.wide);
    for (int column = floor_div(left - kind.wide - aside, kind.wide); column <= last; ++column) {
      if (stones.count == MAX_STONES) return stones;
      // Keeps a middle between a quarter and three quarters of its grid cell, for a slab's width
      // of 26 from 6 to 19 pixels, so that neighbours in a row can't come too close.
      auto shift = [&](int size, int salt) {
        return int(size * (0.25 + 0.5 * hash_unit(column, row, seed + salt)));
      };
      int x = column * kind.wide + aside + shift(kind.wide, 622);
      int y = row * kind.high + shift(kind.high, 623);
      auto beyond = [](int from_edge) {
        return std::max({0, -from_edge, from_edge - TILE_PIXELS});
      };
      if (beyond(x - left) + beyond(y - top) > kind.wide + 3) continue;
      bool dark = hash_unit(column, row, seed + 624) < kind.dark;
      Part part = !lies(x, y, column, row, cover, seed) ? Part::bare
                  : dark                                ? Part::dark_stone
                                                        : Part::stone;
      stones.all[size_t(stones.count++)] = {float(x - left), float(y - top), part};
    }
  }
  return stones;
}

// For each pixel the squared distances to the nearest two centres, with the stone's index encoded
// in the last digit. All are integers that a float represents exactly.
struct Cells {
  alignas(32) float nearest[TILE_PIXELS * TILE_PIXELS];
  alignas(32) float second[TILE_PIXELS * TILE_PIXELS];

  explicit Cells(const Stones& stones) {
    constexpr float FAR_AWAY = 1 << 23;
    std::fill(std::begin(nearest), std::end(nearest), FAR_AWAY);
    std::fill(std::begin(second), std::end(second), FAR_AWAY);
    for (int i = 0; i < stones.count; ++i) {
      const Stone& stone = stones.all[size_t(i)];
      for (int y = 0; y < TILE_PIXELS; ++y) {
        float *near = nearest + y * TILE_PIXELS, *next = second + y * TILE_PIXELS;
        float down = (float(y) - stone.y) * (float(y) - stone.y);
        for (int x = 0; x < TILE_PIXELS; ++x) {
          float right = float(x) - stone.x;
          // A squared distance of 50 to stone 3 becomes 50 * 32 + 3 = 1603; dividing by 32 gives
          // back 50 with the remainder 3.
          float far = (right * right + down) * MAX_STONES + float(i);
          // Must come before the nearest is replaced, since that may become the second: with 100
          // and 300 stored, a new 40 leaves 40 and 100.
          next[x] = std::min(next[x], std::max(near[x], far));
          near[x] = std::min(near[x], far);
        }
      }
    }
  }
};

void lay_stones(Parts& to, const StoneKind& kind, double cover, int left, int top, int seed) {
  const Stones stones = stones_near(kind, cover, left, top, seed);
  const Cells cells(stones);
  for (size_t i = 0; i < to.size(); ++i) {
    int a = int(cells.nearest[i]), b = int(cells.second[i]);
    const Stone &stone = stones.all[size_t(a % MAX_STONES)],
                &other = stones.all[size_t(b % MAX_STONES)];
    to[i] = stone.part;
    // For middles 20 apart and a pixel on the line between them, 8 from its own and 12 from the
    // other, this is 144 - 64 = 80. Then 80 / (2 * 20) puts the border 2 pixels away.
    float apart =
        float(b / MAX_STONES - a / MAX_STONES);  // 2 * (distance to the border) * (between middles)
    // Saves the square root deep inside a stone. With middles one width apart, this is over 3
    // pixels from the border, while joint and edge end at 1.8 or less.
    if (apart > 6.f * float(kind.wide)) continue;
    // Beside bare ground, lit stones have the joint on their own side only; for the others it also
    // takes pixels from the bare side.
    if (stone.part == Part::bare && (other.part == Part::bare || kind.lit)) continue;
    float dx = other.x - stone.x, dy = other.y - stone.y;
    float to_border = apart / (2 * std::sqrt(dx * dx + dy * dy));
    if (to_border < kind.joint)
      to[i] = Part::joint;
    else if (kind.lit && to_border < kind.joint + 1 && 0.6f * dx + dy < 0)
      to[i] = Part::edge;
  }
}

// --- Regular paving

struct RowKind {
  int wide, high;
  bool riveted;
};
constexpr RowKind PLATES{48, 30, true}, BOARDS{58, 9, false};

void lay_rows(Parts& to, const RowKind& kind, double cover, int left, int top, int seed) {
  for (int y = 0; y < TILE_PIXELS; ++y) {
    int row = floor_div(top + y, kind.high), down = top + y - row * kind.high;
    int shift = int(kind.wide * hash_unit(row, 0, seed + 625));
    // The random part is less than 0.6 of the width, so the joints stay in order: plates of 48
    // come out 20 to 76 pixels wide.
    auto joint = [&](int column) {
      return column * kind.wide + shift + int(0.6 * kind.wide * hash_unit(column, row, seed + 626));
    };
    // Starts a column early, because the random part can push this column's joint past the tile's
    // left side.
    int column = floor_div(left - shift, kind.wide) - 1;
    int from = joint(column), to_x = joint(column + 1);
    Part part = Part::bare;
    bool known = false, striped = false;  // with warning stripes along its lower edge
    for (int x = 0; x < TILE_PIXELS; ++x) {
      int gx = left + x;
      while (gx >= to_x) {
        from = to_x;
        to_x = joint(++column + 1);
        known = false;
      }
      // Decided once for each piece in a pixel row, at the piece's middle, so the noise isn't
      // computed for each pixel.
      if (!known) {
        bool dark = hash_unit(column, row, seed + 627) < 0.3;
        part = !lies((from + to_x) / 2, row * kind.high, column, row, cover, seed) ? Part::bare
               : dark ? Part::dark_stone
                      : Part::stone;
        striped = kind.riveted && hash_unit(column, row, seed + 628) < 0.15;
        known = true;
      }
      Part& pixel = to[size_t(y * TILE_PIXELS + x)];
      pixel = part;
      if (part == Part::bare) continue;
      // A piece has the joint only on its lower and right sides, so two neighbours share a single
      // line.
      int across = gx - from, rest = to_x - 1 - gx;
      if (down == kind.high - 1 || rest == 0)
        pixel = Part::joint;
      else if (down == 0 || (across == 0 && kind.riveted))
        pixel = Part::edge;
      else if (kind.riveted && (down == 3 || down == kind.high - 4) && (across == 3 || rest == 3))
        pixel = Part::edge;
      else if (striped && down >= kind.high - 10 && down < kind.high - 6 &&
               (gx + down) / 4 % 2 == 0)
        pixel = Part::stripe;
    }
  }
}

}  // namespace

void lay_paving(Parts& to, Paving paving, double cover, int left, int top, int seed) {
  // Keeps the seed small and not negative, so that adding salts up to 628 can't overflow.
  seed &= 0xffff;
  switch (paving) {
    case Paving::bare:
      to.fill(Part::bare);
      break;
    case Paving::slabs:
      lay_stones(to, SLABS, cover, left, top, seed);
      break;
    case Paving::cobbles:
      lay_stones(to, COBBLES, cover, left, top, seed);
      break;
    case Paving::crust:
      lay_stones(to, CRUST, cover, left, top, seed);
      break;
    case Paving::plates:
      lay_rows(to, PLATES, cover, left, top, seed);
      break;
    case Paving::boards:
      lay_rows(to, BOARDS, cover, left, top, seed);
      break;
  }
}
