#include "stage/tiles.h"

#include <cmath>

#include "stage/noise.h"

namespace {

constexpr int LAST = TILE_PIXELS - 1;

// One tone, and a little unrest in it. The lists have their darkest colour at the end.
Rgba floor_colour(const std::array<Rgba, 3>& colours, double tone, int x, int y) {
  double band = 0.7 * tone + 0.5 * hash_unit(x, y, 12);
  return colours[size_t(std::min(2, int(band * 3 / 1.2)) + 2) % 3];
}

// Of rocks, corners that no neighbour continues are cut off, at the foot a little less.
bool is_cut(int x, int y, int sides) {
  int left = x, right = LAST - x, top = y, bottom = LAST - y;
  return (!(sides & (NORTH | WEST)) && left + top < 3) ||
         (!(sides & (NORTH | EAST)) && right + top < 3) ||
         (!(sides & (SOUTH | WEST)) && left + bottom < 2) ||
         (!(sides & (SOUTH | EAST)) && right + bottom < 2);
}

Rgba wall_pixel(int x, int y, int gx, int gy, const BiomePalette& c, int sides) {
  int face = sides & SOUTH ? 0 : 6;
  int down = y - (TILE_PIXELS - face);
  if (down >= 0) {
    if (down == 0) return c.wall_edge;
    if (y == LAST || hash_unit(gx, gy, 22) < 0.08) return c.wall_face_dark;
    int shift = hash_unit(gx, 0, 21) < 0.5 ? 0 : 1;
    return c.wall_face[(x + shift) % 3 == 0];
  }
  if ((x == 0 && !(sides & WEST)) || (x == LAST && !(sides & EAST))) return c.wall_edge;
  if (y == 0 && !(sides & NORTH)) return c.wall_edge;
  if (y == 1 && !(sides & NORTH)) return c.wall_light;
  if (x == 1 && !(sides & WEST)) return c.wall_light;
  if (hash_unit(gx, gy, 25) < 0.02) return c.wall_light;
  if (x >= LAST - 2 && !(sides & EAST)) return c.wall_top[2];
  double tone = 2.9 * vnoise(gx / 9.0, gy / 6.0, 23) + 0.5 * hash_unit(gx, gy, 24) - 0.2;
  return c.wall_top[(size_t(std::clamp(tone, 0.0, 2.9)) + 2) % 3];
}

Rgba liquid_pixel(float depth, int gx, int gy, const BiomePalette& c) {
  if (depth < 1) return c.shore;
  if (depth < 2) return c.foam;
  double chance = hash_unit(gx, gy, 31);
  if (depth >= 3) {
    if (hash_unit(gx, gy, 34) < 0.004) return c.foam;
    if (hash_unit(gx >> 2, gy, 33) < 0.045 && (gx & 3) != 3) return c.liquid_light;
  }
  if (depth < 4) return c.liquid_light;
  if (depth < 6) return chance < 0.5 ? c.liquid : c.liquid_light;
  if (depth < DEEP && chance < (depth < 8 ? 0.5 : 0.08)) return c.liquid;
  return c.liquid_deep;
}

template <class Paint>
void each_pixel(const TileSpot& spot, Paint paint, int side = TILE_PIXELS) {
  for (int y = 0; y < side; ++y)
    for (int x = 0; x < side; ++x) paint(x, y, spot.chance_x + x, spot.chance_y + y);
}

}  // namespace

double floor_tone(int block_x, int block_y, int seed) {
  double drift = fbm(block_x / 9.0, block_y / 7.0, seed + 606);
  return std::clamp((drift - 0.5) * 2.4 + 0.5, 0.0, 1.0);
}

void paint_floor_block(TileSpot spot, const BiomePalette& colours, double tone) {
  auto paint = [&](int x, int y, int gx, int gy) {
    double chance = hash_unit(gx, gy, 13);
    Rgba colour = chance < 0.035   ? colours.speck
                  : chance > 0.985 ? colours.light
                                   : floor_colour(colours.floor, tone, gx, gy);
    spot.to.set(spot.x + x, spot.y + y, colour);
  };
  each_pixel(spot, paint, BLOCK_PIXELS);
}

void paint_detail(Pixels& to, int x, int y, Detail detail, const BiomePalette& colours,
                  size_t flower) {
  Rgba light = colours.light, dark = colours.speck, petal = colours.flowers[flower];
  if (detail == Detail::sprout) {
    to.set(x, y, light);
    to.set(x - 1, y - 1, light);
    to.set(x + 1, y - 1, light);
    to.set(x, y - 2, light);
    to.set(x, y + 1, dark);
  } else if (detail == Detail::flower) {
    to.set(x, y - 1, petal);
    to.set(x - 1, y, petal);
    to.set(x + 1, y, petal);
    to.set(x, y + 1, petal);
    to.set(x, y, light);
  } else if (detail == Detail::pebble) {
    to.set(x, y, light);
    to.set(x + 1, y, light);
    to.set(x, y + 1, dark);
    to.set(x + 1, y + 1, dark);
  }
}

void paint_wall(TileSpot spot, const BiomePalette& colours, int sides) {
  each_pixel(spot, [&](int x, int y, int gx, int gy) {
    if (!is_cut(x, y, sides))
      spot.to.set(spot.x + x, spot.y + y, wall_pixel(x, y, gx, gy, colours, sides));
  });
}

void paint_liquid(TileSpot spot, const BiomePalette& colours, const Depths& depths) {
  each_pixel(spot, [&](int x, int y, int gx, int gy) {
    float depth = depths[size_t(y * TILE_PIXELS + x)];
    if (depth >= 0) spot.to.set(spot.x + x, spot.y + y, liquid_pixel(depth, gx, gy, colours));
  });
}

void paint_dirt(TileSpot spot, const BiomePalette& colours, const Depths& depths) {
  each_pixel(spot, [&](int x, int y, int gx, int gy) {
    float depth = depths[size_t(y * TILE_PIXELS + x)];
    if (depth < 0 || (depth < 1 && hash_unit(gx, gy, 35) < 0.45)) return;
    if (depth >= 1 && depth < 2 && hash_unit(gx, gy, 36) < 0.18) return;
    bool dark = depth < 1 || hash_unit(gx, gy, 13) < 0.035;
    spot.to.set(spot.x + x, spot.y + y,
                dark ? colours.speck : floor_colour(colours.dirt, 0.5, gx, gy));
  });
}

void paint_shadow(Pixels& to, int x, int y, const BiomePalette& colours) {
  for (int i = 0; i < TILE_PIXELS; ++i) {
    to.set(x + i, y, colours.wall_face_dark);
    if (i & 1) to.set(x + i, y + 1, colours.speck);
  }
}
