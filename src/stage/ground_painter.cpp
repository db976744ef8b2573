#include "stage/ground_painter.h"

#include <memory>

#include "stage/cliffs.h"
#include "stage/noise.h"
#include "stage/tiles.h"

namespace {

double chance(Tile tile, int salt) {
  return hash_unit(tile.x, tile.y, salt);
}

// Aslant, so that nothing of it runs straight along the tiles. In tiles.
double slow_wave(double x, double y, double across, int salt) {
  double u = (0.8 * x + 0.6 * y) / across, v = (0.8 * y - 0.6 * x) / across;
  return 0.7 * vnoise(u, v, salt) + 0.3 * vnoise(2.7 * u + 5, 2.7 * v - 3, salt + 1);
}

void lay_floor(const TileSpot& spot, const Ground& ground, Tile tile) {
  int seed = ground.seed() + 606;
  paint_floor(spot, ground.look().palette, Field([&](int x, int y) {
                double drift = slow_wave(tile.x + x / 16.0, tile.y + y / 16.0, 5, seed);
                return (drift - 0.5) * 2.2 + 0.5;
              }));
}

// What lies around beside flowers, by what the land is made of.
struct Litter {
  Mark often, rarely;
};
constexpr Litter LITTER[] = {
    {Mark::tuft, Mark::leaves},     // turf
    {Mark::crack, Mark::pebbles},   // stones
    {Mark::crack, Mark::pebbles},   // columns
    {Mark::ripple, Mark::pebbles},  // strata
    {Mark::crack, Mark::shard},     // crystals
    {Mark::ripple, Mark::shard},    // ice
    {Mark::tuft, Mark::leaves},     // hedge
    {Mark::ripple, Mark::tuft},     // cloud
    {Mark::crack, Mark::leaves},    // masonry
    {Mark::ripple, Mark::leaves},   // planks
    {Mark::tuft, Mark::leaves},     // comb
    {Mark::crack, Mark::pebbles},   // plates
};

// Much lies together and wide places stay empty: a quiet rhythm. Flowers of a meadow are alike.
void strew(const TileSpot& spot, const Ground& ground, Tile tile) {
  const Biome& land = ground.look();
  const Litter& litter = LITTER[size_t(land.cliff)];
  auto put = [&](Mark mark, int x, int salt) {
    Rgba flower = land.palette.flowers[size_t(3 * hash_unit(tile.x >> 3, tile.y >> 3, 17))];
    paint_mark(spot.to, spot.x + x, spot.y + 1 + int(11 * chance(tile, salt)), mark, land.palette,
               flower);
  };
  double meadow = vnoise(tile.x / 3.5, tile.y / 3.0, ground.seed() + 18);
  for (int i = 0; meadow > 0.7 && i < 3; ++i)
    if (chance(tile, 41 + i) < 0.4)
      put(Mark::flower, 1 + 5 * i + int(2 * chance(tile, 44 + i)), 47 + i);
  if (chance(tile, 14) < (meadow > 0.5 ? 0.4 : 0.08))
    put(litter.often, 1 + int(7 * chance(tile, 15)), 16);
  if (meadow < 0.25 && chance(tile, 51) < 0.3)
    put(litter.rarely, 1 + int(7 * chance(tile, 52)), 53);
}

// Footpaths wind along where a slow wave crosses its middle.
double path_depth(const Ground& ground, double x, double y) {
  constexpr double HALF = 0.014, A_PIXEL = 0.0028;
  double wave = slow_wave(x, y, 26, ground.seed() + 304);
  return (HALF - std::abs(wave - 0.5)) / A_PIXEL;
}

void wear_off(const TileSpot& spot, const Ground& ground, Tile tile) {
  constexpr double A_PIXEL = 0.006;          // of wear, about
  constexpr double FAR = 42;                 // pixels at most, from a tile's middle to a corner
  auto depth_at = [&](double x, double y) {  // in tiles
    double worn = (ground.wear(x - 0.5, y - 0.5) - Ground::WORN) / A_PIXEL;
    return std::max(worn, path_depth(ground, x, y));
  };
  if (depth_at(tile.x + 0.5, tile.y + 0.5) < -FAR) return;
  const BiomePalette& colours = ground.look().palette;
  Field depth([&](int x, int y) { return depth_at(tile.x + x / 16.0, tile.y + y / 16.0); });
  paint_dirt(spot, colours, depth);
  if (depth.at(8, 8) > 5 && chance(tile, 38) < 0.2)
    paint_mark(spot.to, spot.x + 4 + int(6 * chance(tile, 39)),
               spot.y + 5 + int(6 * chance(tile, 40)), Mark::pebbles, colours);
}

// The shore runs half way between the middles of wet and dry tiles, so that it is round, and
// wavers a little.
void flood(const TileSpot& spot, const Ground& ground, Tile tile) {
  float wet[3][3];
  int lakes = 0;
  for (int y = 0; y < 3; ++y)
    for (int x = 0; x < 3; ++x) {
      bool liquid = ground.terrain({tile.x + x - 1, tile.y + y - 1}) == Terrain::liquid;
      wet[y][x] = liquid ? 0.5f : -0.5f;
      lakes += liquid;
    }
  if (!lakes) return;
  Field depth([&](int x, int y) {
    float right = float(x) / TILE_PIXELS + 0.5f, down = float(y) / TILE_PIXELS + 0.5f;
    int i = int(right), j = int(down);
    right -= float(i);
    down -= float(j);
    double waver = hash_unit((spot.chance_x + x) / 4, (spot.chance_y + y) / 4, 32) - 0.5;
    return TILE_PIXELS * mix(mix(wet[j][i], wet[j][i + 1], right),
                             mix(wet[j + 1][i], wet[j + 1][i + 1], right), down) +
           3 * waver;
  });
  paint_liquid(spot, ground.look().palette, depth);
}

// Rocks, and on the middle of wide ones a second step, at least two tiles wide.
void raise_rocks(const TileSpot& spot, const Ground& ground, Tile tile) {
  constexpr int reach = 4, side = 2 * reach + 1;
  uint32_t rocks[side] = {};  // a bit for each tile of a row
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x)
      if (ground.terrain({tile.x + x - reach, tile.y + y - reach}) == Terrain::wall)
        rocks[y] |= 1u << x;

  auto near = [](uint32_t row) { return row >> (reach - 1) & 7; };
  if (!near(rocks[reach - 1]) && !near(rocks[reach]) && !near(rocks[reach + 1])) return;
  uint32_t inner[side] = {}, blocks[side] = {};  // surrounded by rocks; four of these together
  for (int y = 1; y < side - 1; ++y) {
    uint32_t all = rocks[y - 1] & rocks[y] & rocks[y + 1];
    inner[y] = all & all << 1 & all >> 1;
  }
  for (int y = 1; y < side - 1; ++y) {
    uint32_t both = inner[y] & inner[y + 1];
    blocks[y] = both & both >> 1;
  }

  RockShape::Around low, high;
  for (size_t y = 0; y < low.size(); ++y) {
    uint32_t corners = blocks[y + 2] | blocks[y + 1];
    low[y] = rocks[y + 2] >> 2;
    high[y] = (corners | corners << 1) >> 2;
  }
  const CliffPictures& cliff = cliff_of(ground.biome());
  paint_rocks(spot, {low, tile.x, tile.y}, cliff);
  if ((high[1] | high[2] | high[3]) & 14) paint_rocks(spot, {high, tile.x, tile.y}, cliff);
}

}  // namespace

const CliffPictures& cliff_of(int land) {
  static std::array<std::unique_ptr<CliffPictures>, biome_count> painted;
  std::unique_ptr<CliffPictures>& cliff = painted[size_t(land)];
  const Biome& look = biome(land);
  if (!cliff) cliff = std::make_unique<CliffPictures>(paint_cliff(look.palette, look.cliff));
  return *cliff;
}

void paint_tile(Pixels& to, int x, int y, const Ground& ground, Tile tile) {
  TileSpot spot{to, x, y, tile.x * TILE_PIXELS, tile.y * TILE_PIXELS};
  lay_floor(spot, ground, tile);
  strew(spot, ground, tile);
  wear_off(spot, ground, tile);
  flood(spot, ground, tile);
  raise_rocks(spot, ground, tile);
}
