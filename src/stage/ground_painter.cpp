#include "stage/ground_painter.h"

#include "engine/random.h"
#include "stage/tiles.h"

namespace {

double chance(Tile tile, int salt) {
  return hash_unit(tile.x, tile.y, salt);
}

void paint_floor(const TileSpot& spot, const Ground& ground, Tile tile) {
  const BiomePalette& colours = ground.look().palette;
  for (int row : {0, 1})
    for (int column : {0, 1}) {
      int x = column * BLOCK_PIXELS, y = row * BLOCK_PIXELS;
      double tone = floor_tone(tile.x * 2 + column, tile.y * 2 + row, ground.seed());
      paint_floor_block({spot.to, spot.x + x, spot.y + y, spot.chance_x + x, spot.chance_y + y},
                        colours, tone);
    }
  double detail = chance(tile, 14);
  if (detail >= 0.25) return;
  paint_detail(spot.to, spot.x + 3 + int(10 * chance(tile, 15)),
               spot.y + 4 + int(9 * chance(tile, 16)),
               detail < 0.14  ? Detail::sprout
               : detail < 0.2 ? Detail::flower
                              : Detail::pebble,
               colours, size_t(3 * chance(tile, 17)));
}

// Fills in between values that are known every `step` pixels, the first of them at `first`.
template <size_t n>
Depths spread(const float (&known)[n][n], float first, float step) {
  Depths depths;
  for (int y = 0; y < TILE_PIXELS; ++y)
    for (int x = 0; x < TILE_PIXELS; ++x) {
      float right = (float(x) + 0.5f - first) / step, down = (float(y) + 0.5f - first) / step;
      size_t i = size_t(right), j = size_t(down);
      right -= float(i);
      down -= float(j);
      depths[size_t(y * TILE_PIXELS + x)] =
          mix(mix(known[j][i], known[j][i + 1], right),
              mix(known[j + 1][i], known[j + 1][i + 1], right), down);
    }
  return depths;
}

void wear_off(const TileSpot& spot, const Ground& ground, Tile tile) {
  constexpr double A_PIXEL = 0.01;  // of wear, about
  constexpr double A_TILE = 0.25;   // at most, from its middle to a corner
  if (ground.wear(tile.x, tile.y) < Ground::WORN - A_TILE) return;
  float known[5][5];
  for (int y = 0; y < 5; ++y)
    for (int x = 0; x < 5; ++x) {
      double wear = ground.wear(tile.x - 0.5 + x / 4.0, tile.y - 0.5 + y / 4.0);
      known[y][x] = float((wear - Ground::WORN) / A_PIXEL);
    }
  const BiomePalette& colours = ground.look().palette;
  Depths depths = spread(known, 0, 4);
  paint_dirt(spot, colours, depths);
  if (depths[depths.size() / 2] > 5 && chance(tile, 38) < 0.35)
    paint_detail(spot.to, spot.x + 4 + int(8 * chance(tile, 39)),
                 spot.y + 5 + int(7 * chance(tile, 40)), Detail::pebble, colours);
}

// The shore runs half way between the middles of wet and dry tiles, so that it is round.
void flood(const TileSpot& spot, const Ground& ground, Tile tile) {
  float known[3][3];
  int wet = 0;
  for (int y = 0; y < 3; ++y)
    for (int x = 0; x < 3; ++x) {
      bool liquid = ground.terrain({tile.x + x - 1, tile.y + y - 1}) == Terrain::liquid;
      known[y][x] = (liquid ? 0.5f : -0.5f) * TILE_PIXELS;
      wet += liquid;
    }
  if (!wet) return;
  Depths depths = spread(known, -TILE_PIXELS / 2, TILE_PIXELS);
  if (wet == 9) depths.fill(DEEP);
  paint_liquid(spot, ground.look().palette, depths);
}

int rocks_beside(const Ground& ground, Tile tile) {
  auto side = [&](int dx, int dy, int flag) {
    return ground.terrain({tile.x + dx, tile.y + dy}) == Terrain::wall ? flag : 0;
  };
  return side(0, -1, NORTH) | side(0, 1, SOUTH) | side(-1, 0, WEST) | side(1, 0, EAST);
}

}  // namespace

void paint_tile(Pixels& to, int x, int y, const Ground& ground, Tile tile) {
  const BiomePalette& colours = ground.look().palette;
  TileSpot spot{to, x, y, tile.x * TILE_PIXELS, tile.y * TILE_PIXELS};
  paint_floor(spot, ground, tile);
  wear_off(spot, ground, tile);
  flood(spot, ground, tile);
  if (ground.terrain(tile) == Terrain::wall)
    paint_wall(spot, colours, rocks_beside(ground, tile));
  else if (ground.is_floor(tile) && ground.terrain({tile.x, tile.y - 1}) == Terrain::wall)
    paint_shadow(to, x, y, colours);
}
