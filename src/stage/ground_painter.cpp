#include "stage/ground_painter.h"

#include <bit>

#include "stage/noise.h"
#include "stage/shore.h"
#include "stage/soil.h"
#include "stage/wear.h"

namespace {

constexpr int REACH = 4, SIDE = 2 * REACH + 1;
constexpr double SIZE = TILE_PIXELS;

// The tiles around one: a bit for each, rows from the top, the lowest bit leftmost.
using Map = std::array<uint32_t, SIDE>;
struct Around {
  Map rocks{}, lakes{};

  Around(const Ground& ground, Tile tile) {
    for (int y = 0; y < SIDE; ++y)
      for (int x = 0; x < SIDE; ++x) {
        Terrain terrain = ground.terrain({tile.x + x - REACH, tile.y + y - REACH});
        rocks[size_t(y)] |= uint32_t(terrain == Terrain::wall) << x;
        lakes[size_t(y)] |= uint32_t(terrain == Terrain::liquid) << x;
      }
  }
};

// How many tiles of a rectangle are set; x and y count from the tile in the middle.
int count(const Map& map, int x, int y, int wide, int high) {
  uint32_t row = ((1u << wide) - 1) << (x + REACH);
  int sum = 0;
  for (int j = 0; j < high; ++j) sum += std::popcount(map[size_t(y + j + REACH)] & row);
  return sum;
}

TilesAround nearest(const Map& map) {
  TilesAround near;
  for (size_t y = 0; y < near.size(); ++y) near[y] = map[y + REACH - 2] >> (REACH - 2);
  return near;
}

// --- Worn earth

void wear_off(const TileSpot& spot, const Ground& ground, const Around& around, Tile tile,
              const Drift& drift) {
  constexpr double CORNER = 38;  // pixels from a tile's middle, and the same again to be sure
  double x = tile.x + 0.5, y = tile.y + 0.5;
  if (worn_depth(ground, x, y) < -CORNER) return;
  // Nobody walks into a rock or a lake: before them the paths thin out.
  float blocked[4][2];
  for (int j = -1; j <= 2; ++j)
    for (int i = 0; i <= 1; ++i) {
      auto near = [&](int reach) {
        int side = 2 * reach;
        return count(around.rocks, i - reach, j - reach, side, side) +
               count(around.lakes, i - reach, j - reach, side, side);
      };
      blocked[j + 1][i] = 9.f * float(std::min(near(1), 2)) + 1.2f * float(std::min(near(2), 8));
    }
  Field depth([&](int px, int py) {
    float right = float(px) / TILE_PIXELS, down = float(py) / TILE_PIXELS + 1;
    int j = std::min(int(down), 2);
    down -= float(j);
    return worn_depth(ground, tile.x + px / SIZE, tile.y + py / SIZE) -
           mix(mix(blocked[j][0], blocked[j][1], right),
               mix(blocked[j + 1][0], blocked[j + 1][1], right), down);
  });
  paint_dirt(spot, dress_of(ground.biome()), drift, depth);
}

// --- What grows or lies there

// Much lies together and wide places stay calm: a quiet rhythm. Pebbles, cracks and some tufts lie
// where the grass is gone, and blades grow along the rim.
Mark choose_mark(const Cover& cover, double kind, double chance, double worn) {
  if (worn > 0)
    return chance < 0.45    ? Mark::pebbles
           : chance < 0.7   ? Mark::crack
           : cover.grassy() ? Mark::blades
                            : Mark::tuft;
  if (worn > -5 && cover.grassy()) return Mark::blades;
  if (kind > 0.6) return cover.gathered;
  return chance < 0.06 ? cover.rare : chance < 0.45 ? cover.also : cover.often;
}

void strew_from(const TileSpot& spot, const Ground& ground, const Dress& dress, Tile from, int left,
                int top) {
  int seed = ground.seed() & 0xffff;
  double thick = vnoise(from.x / 3.7, from.y / 2.9, seed + 18);
  double kind = vnoise(from.x / 5.3, from.y / 4.1, seed + 19);
  double near_start =
      1 - (from.x * from.x + from.y * from.y) / 200.0;  // where all begin, it blooms
  thick += 0.2 * std::max(0.0, near_start);
  double density = thick > 0.6 ? 0.6 : thick > 0.4 ? 0.24 : 0.06;
  constexpr double LEAST_WORN = 0.3;
  for (int i = 0; i < 3; ++i) {
    auto chance = [&](int salt) { return hash_unit(from.x, from.y, seed + 40 + 8 * i + salt); };
    double here = chance(0);
    if (here > std::max(density, LEAST_WORN)) continue;
    int x = int(SIZE * chance(1)), y = int(SIZE * chance(2));
    if (left + x + LARGEST_MARK.w <= 0 || top + y + LARGEST_MARK.h <= 0) continue;  // out of sight
    double worn = worn_depth(ground, from.x + (x + 4) / SIZE, from.y + (y + 5) / SIZE);
    if (here > density && worn < 0) continue;
    Mark mark = choose_mark(dress.cover, kind, chance(3), worn);
    int flower = int(3 * hash_unit(from.x >> 3, from.y >> 3, 17));
    int look = 2 * flower + (chance(4) < 0.5);
    paint_mark(spot, left + x, top + y, mark, dress.marks, look);
  }
}

void strew(const TileSpot& spot, const Ground& ground, const Around& around, Tile tile,
           const Dress& dress) {
  for (int y = -1; y <= 0; ++y)
    for (int x = -1; x <= 0; ++x) {
      bool free = !count(around.rocks, x, y, 2, 2) && !count(around.lakes, x, y, 2, 2);
      if (free)
        strew_from(spot, ground, dress, {tile.x + x, tile.y + y}, x * TILE_PIXELS, y * TILE_PIXELS);
    }
}

// --- Lakes

// Something floats far out, and in the shallows stand reeds or stones.
void strew_lake(const TileSpot& spot, const Ground& ground, const Around& around, Tile tile,
                const Dress& dress) {
  for (int y = -1; y <= 0; ++y)
    for (int x = -1; x <= 0; ++x) {
      if (!count(around.lakes, x, y, 2, 2) || count(around.rocks, x, y, 2, 2)) continue;
      Tile from{tile.x + x, tile.y + y};
      auto chance = [&](int salt) { return hash_unit(from.x, from.y, salt); };
      double group = vnoise(from.x / 3.0, from.y / 3.0, ground.seed() + 20);
      int left = int(SIZE * chance(62)), top = int(SIZE * chance(63));
      Mark mark = Mark::none;
      if (count(around.lakes, x - 1, y - 1, 4, 4) == 16) {
        if (chance(61) < 0.4) mark = group > 0.6 ? dress.cover.afloat : Mark::wave;
      } else if (group > 0.4) {
        // All of it stands in the water, and leaves the shore line to be seen.
        auto depth = [&](float down) {
          Vec2 pixel{float(from.x * TILE_PIXELS + left) + 4.5f,
                     float(from.y * TILE_PIXELS + top) + down};
          return ground.depth(pixel * GROUND_SCALE);
        };
        float top_end = depth(0), foot = depth(7);
        if (std::min(top_end, foot) > 5 && std::min(top_end, foot) < 11)
          mark = dress.cover.grassy() ? Mark::reeds : Mark::stone;
      }
      if (mark != Mark::none)
        paint_mark(spot, x * TILE_PIXELS + left, y * TILE_PIXELS + top, mark, dress.marks,
                   chance(64) < 0.5);
    }
}

void flood(const TileSpot& spot, const Ground& ground, const Around& around, Tile tile,
           const Dress& dress, const Drift& drift) {
  if (!count(around.lakes, -1, -1, 3, 3)) return;
  Shore shore(nearest(around.lakes), tile.x, tile.y);
  paint_liquid(spot, dress, drift, Field([&](int x, int y) { return shore.corner(x, y); }));
  strew_lake(spot, ground, around, tile, dress);
}

// --- Rocks, and on the middle of wide ones a second step, at least two tiles wide

// Much grows where nobody treads. Nothing of it hangs over an edge, so it keeps within its tile.
void strew_top(const TileSpot& spot, const Map& rocks, const Map& high, Tile tile,
               const Dress& dress) {
  if (count(rocks, 0, 0, 1, 2) < 2 || count(high, 0, 0, 1, 2) == 1) return;
  auto chance = [&](int salt) { return hash_unit(tile.x, tile.y, salt); };
  auto put = [&](Mark mark, int salt) {
    MarkSize size = size_of(mark);
    int left = 2 + int((TILE_PIXELS - 3 - size.w) * chance(salt));
    int top = 1 + int((TILE_PIXELS - 2 - size.h) * chance(salt + 1));
    paint_mark(spot, left, top, mark, dress.marks, int(6 * chance(salt + 2)));
  };
  const Cover& cover = dress.cover;
  double kind = chance(330);
  int wide = count(high, -1, 0, 3, 2);
  if (kind < 0.17 && count(rocks, -1, 0, 3, 2) == 6 && (wide == 0 || wide == 6))
    return put(cover.aloft, 331);
  if (kind < 0.55) put(kind < 0.35 ? cover.often : cover.also, 334);
  if (kind > 0.45 && kind < 0.65) put(cover.gathered, 337);
}

void raise_rocks(const TileSpot& spot, const Map& rocks, Tile tile, const Dress& dress,
                 const Drift& drift) {
  if (!count(rocks, -1, -1, 3, 3)) return;
  const CliffPictures& cliff = dress.cliff;
  Map inner{}, blocks{}, high{};  // surrounded by rocks; four of these together; all in such a four
  for (size_t y = 1; y < SIDE - 1; ++y) {
    uint32_t all = rocks[y - 1] & rocks[y] & rocks[y + 1];
    inner[y] = all & all << 1 & all >> 1;
  }
  for (size_t y = 1; y < SIDE - 1; ++y) {
    uint32_t both = inner[y] & inner[y + 1];
    blocks[y] = both & both >> 1;
  }

  for (size_t y = 2; y < SIDE - 1; ++y) {
    uint32_t corners = blocks[y] | blocks[y - 1];
    high[y] = corners | corners << 1;
  }
  auto raise = [&](const Map& map) {
    TilesAround near = nearest(map);
    if ((near[1] | near[2] | near[3]) & 14) paint_rocks(spot, {near, tile.x, tile.y}, cliff, drift);
  };
  raise(rocks);
  raise(high);
  strew_top(spot, rocks, high, tile, dress);
}

}  // namespace

void paint_tile(Pixels& to, int x, int y, const Ground& ground, Tile tile) {
  TileSpot spot{to, x, y, tile.x * TILE_PIXELS, tile.y * TILE_PIXELS};
  const Dress& dress = dress_of(ground.biome());
  Around around(ground, tile);
  Drift drift(tile.x, tile.y, ground.seed());
  Parts parts;
  lay_paving(parts, dress.cover.paving, dress.cover.paved, spot.chance_x, spot.chance_y,
             ground.seed());
  paint_floor(spot, dress, drift, parts);
  wear_off(spot, ground, around, tile, drift);
  strew(spot, ground, around, tile, dress);
  flood(spot, ground, around, tile, dress, drift);
  raise_rocks(spot, around.rocks, tile, dress, drift);
}
