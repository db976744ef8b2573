#include "stage/ground_painter.h"

#include <bit>

#include "stage/noise.h"
#include "stage/shore.h"
#include "stage/soil.h"
#include "stage/wear.h"

namespace {

constexpr int MAP_REACH = 4, MAP_SIDE = 2 * MAP_REACH + 1;
constexpr double TILE_SIDE = TILE_PIXELS;

// The tiles around one as bit masks: rows from the top, the lowest bit leftmost.
using Map = std::array<uint32_t, MAP_SIDE>;
struct Around {
  Map rocks{}, lakes{};

  Around(const Ground& ground, Tile tile) {
    for (int y = 0; y < MAP_SIDE; ++y)
      for (int x = 0; x < MAP_SIDE; ++x) {
        Terrain terrain = ground.terrain({tile.x + x - MAP_REACH, tile.y + y - MAP_REACH});
        rocks[size_t(y)] |= uint32_t(terrain == Terrain::wall) << x;
        lakes[size_t(y)] |= uint32_t(terrain == Terrain::liquid) << x;
      }
  }
};

// How many tiles of a rectangle are set; x and y count from the tile in the middle.
int count(const Map& map, int x, int y, int wide, int high) {
  uint32_t row = ((1u << wide) - 1) << (x + MAP_REACH);
  int sum = 0;
  for (int j = 0; j < high; ++j) sum += std::popcount(map[size_t(y + j + MAP_REACH)] & row);
  return sum;
}

// A tile that is being painted.
struct Site {
  TileSpot spot;
  const Ground& ground;
  Tile tile;
  const GroundStyle& style;
  Around around;
  Mottling mottling;
};

TilesAround next_tiles(const Map& map) {
  TilesAround near;
  for (size_t y = 0; y < near.size(); ++y) near[y] = map[y + MAP_REACH - 2] >> (MAP_REACH - 2);
  return near;
}

// --- Worn earth

// Paths thin out before rocks and lakes: how many pixels of width they lose at this tile corner.
float thinning(const Around& around, int x, int y) {
  auto near = [&](int reach) {
    int side = 2 * reach;
    return count(around.rocks, x - reach, y - reach, side, side) +
           count(around.lakes, x - reach, y - reach, side, side);
  };
  return 9.f * float(std::min(near(1), 2)) + 1.2f * float(std::min(near(2), 8));
}

void wear_off(const Site& site) {
  constexpr double MAX_WORN_DISTANCE = 38;  // pixels; the tile's corners are less than half as far
  Tile tile = site.tile;
  if (worn_depth(site.ground, tile.x + 0.5, tile.y + 0.5) < -MAX_WORN_DISTANCE) return;
  float lost[4][2];
  for (int y = 0; y < 4; ++y)
    for (int x = 0; x < 2; ++x) lost[y][x] = thinning(site.around, x, y - 1);
  Field depth([&](int x, int y) {
    float right = float(x) / TILE_PIXELS, down = float(y) / TILE_PIXELS + 1;
    int row = std::min(int(down), 2);
    const float *upper = lost[row], *lower = lost[row + 1];
    return worn_depth(site.ground, tile.x + x / TILE_SIDE, tile.y + y / TILE_SIDE) -
           mix(mix(upper[0], upper[1], right), mix(lower[0], lower[1], right), down - float(row));
  });
  paint_dirt(site.spot, site.style, site.mottling, depth);
}

// --- Ground marks

// Marks are clustered, with calm areas between. Pebbles, cracks and some tufts are on worn ground,
// and blades along its rim.
GroundMark choose_mark(const GroundCover& cover, double kind, double chance, double worn) {
  if (worn > 0)
    return chance < 0.45    ? GroundMark::pebbles
           : chance < 0.7   ? GroundMark::crack
           : cover.grassy() ? GroundMark::blades
                            : GroundMark::tuft;
  if (worn > -5 && cover.grassy()) return GroundMark::blades;
  if (kind > 0.6) return cover.gathered;
  return chance < 0.06 ? cover.rare : chance < 0.45 ? cover.also : cover.often;
}

// Paints marks that begin in `from`, a tile to the left or above, or the site's own.
void strew_from(const Site& site, Tile from) {
  int left = (from.x - site.tile.x) * TILE_PIXELS, top = (from.y - site.tile.y) * TILE_PIXELS;
  int seed = site.ground.seed() & 0xffff;
  double thick = vnoise(from.x / 3.7, from.y / 2.9, seed + 18);
  double kind = vnoise(from.x / 5.3, from.y / 4.1, seed + 19);
  // More flowers around the start.
  thick += 0.2 * std::max(0.0, 1 - (from.x * from.x + from.y * from.y) / 200.0);
  constexpr double WORN_DENSITY = 0.3;
  double density = thick > 0.6 ? 0.4 : thick > 0.4 ? 0.2 : 0.05;
  for (int i = 0; i < 3; ++i) {
    auto chance = [&](int salt) { return hash_unit(from.x, from.y, seed + 40 + 8 * i + salt); };
    double here = chance(0);
    if (here > std::max(density, WORN_DENSITY)) continue;
    int x = int(TILE_SIDE * chance(1)), y = int(TILE_SIDE * chance(2));
    if (left + x + LARGEST_MARK.w <= 0 || top + y + LARGEST_MARK.h <= 0) continue;  // out of sight
    double worn =
        worn_depth(site.ground, from.x + (x + 4) / TILE_SIDE, from.y + (y + 5) / TILE_SIDE);
    if (here > density && worn < 0) continue;
    GroundMark mark = choose_mark(site.style.cover, kind, chance(3), worn);
    int flower = int(3 * hash_unit(from.x >> 3, from.y >> 3, 17));
    int look = 2 * flower + (chance(4) < 0.5);
    paint_mark(site.spot, left + x, top + y, mark, site.style.marks, look);
  }
}

void strew(const Site& site) {
  for (int y = -1; y <= 0; ++y)
    for (int x = -1; x <= 0; ++x)
      if (!count(site.around.rocks, x, y, 2, 2) && !count(site.around.lakes, x, y, 2, 2))
        strew_from(site, {site.tile.x + x, site.tile.y + y});
}

// --- Lakes

// Floating plants far from the shore, reeds and stones in the shallows.
void strew_lake(const Site& site) {
  const Map &lakes = site.around.lakes, &rocks = site.around.rocks;
  const GroundCover& cover = site.style.cover;
  for (int y = -1; y <= 0; ++y)
    for (int x = -1; x <= 0; ++x) {
      if (!count(lakes, x, y, 2, 2) || count(rocks, x, y, 2, 2)) continue;
      Tile from{site.tile.x + x, site.tile.y + y};
      auto chance = [&](int salt) { return hash_unit(from.x, from.y, salt); };
      double group = vnoise(from.x / 3.0, from.y / 3.0, site.ground.seed() + 20);
      int left = int(TILE_SIDE * chance(62)), top = int(TILE_SIDE * chance(63));
      GroundMark mark = GroundMark::none;
      if (count(lakes, x - 1, y - 1, 4, 4) == 16) {
        if (chance(61) < 0.4) mark = group > 0.6 ? cover.afloat : GroundMark::wave;
      } else if (group > 0.4) {
        // Only places completely in the water, so that the shoreline stays visible.
        auto depth = [&](float down) {
          Vec2 pixel{float(from.x * TILE_PIXELS + left) + 4.5f,
                     float(from.y * TILE_PIXELS + top) + down};
          return site.ground.depth(pixel * GROUND_SCALE);
        };
        float least = std::min(depth(0), depth(7));
        if (least > 5 && least < 11) mark = cover.grassy() ? GroundMark::reeds : GroundMark::stone;
      }
      if (mark != GroundMark::none)
        paint_mark(site.spot, x * TILE_PIXELS + left, y * TILE_PIXELS + top, mark, site.style.marks,
                   chance(64) < 0.5);
    }
}

void flood(const Site& site) {
  if (!count(site.around.lakes, -1, -1, 3, 3)) return;
  Shore shore(next_tiles(site.around.lakes), site.tile.x, site.tile.y);
  paint_liquid(site.spot, site.style, site.mottling,
               Field([&](int x, int y) { return shore.corner(x, y); }));
  strew_lake(site);
}

// --- Rocks, and on the middle of wide ones a second step, at least two tiles wide

// Dense marks on the cliffs, each within its tile, so that nothing hangs over an edge.
void strew_top(const Site& site, const Map& high) {
  const Map& rocks = site.around.rocks;
  if (count(rocks, 0, 0, 1, 2) < 2 || count(high, 0, 0, 1, 2) == 1) return;
  auto chance = [&](int salt) { return hash_unit(site.tile.x, site.tile.y, salt); };
  auto put = [&](GroundMark mark, int salt) {
    MarkSize size = size_of(mark);
    int left = 2 + int((TILE_PIXELS - 3 - size.w) * chance(salt));
    int top = 1 + int((TILE_PIXELS - 2 - size.h) * chance(salt + 1));
    paint_mark(site.spot, left, top, mark, site.style.marks, int(6 * chance(salt + 2)));
  };
  const GroundCover& cover = site.style.cover;
  double kind = chance(330);
  int wide = count(high, -1, 0, 3, 2);
  if (kind < 0.17 && count(rocks, -1, 0, 3, 2) == 6 && (wide == 0 || wide == 6))
    return put(cover.aloft, 331);
  if (kind < 0.55) put(kind < 0.35 ? cover.often : cover.also, 334);
  if (kind > 0.45 && kind < 0.65) put(cover.gathered, 337);
}

// Tiles that belong to four together, each surrounded by rocks.
Map second_step(const Map& rocks) {
  Map inner{}, blocks{}, high{};
  for (size_t y = 1; y < MAP_SIDE - 1; ++y) {
    uint32_t all = rocks[y - 1] & rocks[y] & rocks[y + 1];
    inner[y] = all & all << 1 & all >> 1;
  }
  for (size_t y = 1; y < MAP_SIDE - 1; ++y) {
    uint32_t both = inner[y] & inner[y + 1];
    blocks[y] = both & both >> 1;
  }
  for (size_t y = 2; y < MAP_SIDE - 1; ++y) {
    uint32_t corners = blocks[y] | blocks[y - 1];
    high[y] = corners | corners << 1;
  }
  return high;
}

void raise_rocks(const Site& site) {
  const Map& rocks = site.around.rocks;
  if (!count(rocks, -1, -1, 3, 3)) return;
  auto raise = [&](const Map& map, Rise rise) {
    if (count(map, -1, -1, 3, 3))
      paint_rocks(site.spot, {next_tiles(map), site.tile.x, site.tile.y}, site.style.cliff,
                  site.mottling, rise);
  };
  Map high = second_step(rocks);
  raise(rocks, Rise::from_floor);
  raise(high, Rise::from_rocks);
  strew_top(site, high);
}

// Outside an arena it is dark, except for the rocks at its edge.
void paint_nothing(const Site& site) {
  each_pixel(site.spot,
             [&](int, int, Rgba& pixel) { pixel = site.ground.look().palette.backdrop; });
  raise_rocks(site);
}

}  // namespace

void paint_tile(Pixels& to, int x, int y, const Ground& ground, Tile tile) {
  int left = tile.x * TILE_PIXELS, top = tile.y * TILE_PIXELS, seed = ground.seed();
  Site site{
      .spot = {to, x, y, left, top},
      .ground = ground,
      .tile = tile,
      .style = ground_style(ground.biome()),
      .around = {ground, tile},
      .mottling = {tile.x, tile.y, seed},
  };
  if (ground.terrain(tile) == Terrain::nothing) return paint_nothing(site);
  const GroundCover& cover = site.style.cover;
  Parts parts;
  lay_paving(parts, cover.paving, cover.paved, left, top, seed);
  paint_floor(site.spot, site.style, site.mottling, parts);
  wear_off(site);
  strew(site);
  flood(site);
  raise_rocks(site);
}
