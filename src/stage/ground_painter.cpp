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

// The rim of worn earth runs freely across the tiles. Wear is known at every fourth pixel.
void wear_off(const TileSpot& spot, const Ground& ground, Tile tile) {
  constexpr int STEP = 4, KNOWN = TILE_PIXELS / STEP + 1;
  constexpr double A_PIXEL = 0.01;  // of wear, about
  constexpr double A_TILE = 0.25;   // at most, from its middle to a corner
  if (ground.wear(tile.x, tile.y) < Ground::WORN - A_TILE) return;

  float known[KNOWN][KNOWN];
  for (int y = 0; y < KNOWN; ++y)
    for (int x = 0; x < KNOWN; ++x) {
      double wear = ground.wear(tile.x - 0.5 + x / 4.0, tile.y - 0.5 + y / 4.0);
      known[y][x] = float((wear - Ground::WORN) / A_PIXEL);
    }
  Depths depths;
  for (int y = 0; y < TILE_PIXELS; ++y)
    for (int x = 0; x < TILE_PIXELS; ++x) {
      int i = x / STEP, j = y / STEP;
      float right = (float(x % STEP) + 0.5f) / STEP, down = (float(y % STEP) + 0.5f) / STEP;
      depths[size_t(y * TILE_PIXELS + x)] =
          mix(mix(known[j][i], known[j][i + 1], right),
              mix(known[j + 1][i], known[j + 1][i + 1], right), down);
    }
  const BiomePalette& colours = ground.look().palette;
  paint_dirt(spot, colours, depths);
  if (depths[depths.size() / 2] > 5 && chance(tile, 38) < 0.35)
    paint_detail(spot.to, spot.x + 4 + int(8 * chance(tile, 39)),
                 spot.y + 5 + int(7 * chance(tile, 40)), Detail::pebble, colours);
}

// The neighbours with the same terrain.
int sides_of(const Ground& ground, Tile tile, Terrain terrain) {
  auto side = [&](int dx, int dy, int flag) {
    return ground.terrain({tile.x + dx, tile.y + dy}) == terrain ? flag : 0;
  };
  return side(0, -1, N) | side(0, 1, S) | side(-1, 0, W) | side(1, 0, E) | side(-1, -1, NW) |
         side(1, -1, NE) | side(-1, 1, SW) | side(1, 1, SE);
}

}  // namespace

void paint_tile(Pixels& to, int x, int y, const Ground& ground, Tile tile) {
  const BiomePalette& colours = ground.look().palette;
  TileSpot spot{to, x, y, tile.x * TILE_PIXELS, tile.y * TILE_PIXELS};
  paint_floor(spot, ground, tile);
  wear_off(spot, ground, tile);
  Terrain terrain = ground.terrain(tile);
  if (terrain == Terrain::floor) {
    if (ground.terrain({tile.x, tile.y - 1}) == Terrain::wall) paint_shadow(to, x, y, colours);
    return;
  }
  int sides = sides_of(ground, tile, terrain);
  if (terrain == Terrain::wall) paint_wall(spot, colours, sides);
  if (terrain == Terrain::liquid) paint_liquid(spot, colours, sides);
}
