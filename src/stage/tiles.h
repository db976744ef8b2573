#pragma once

// Paints the ground, tile by tile: floor with a few flowers, rock seen from above with its front
// face, lakes and worn earth.

#include <array>

#include "stage/palette.h"

constexpr int TILE_PIXELS = 16;    // a side of a tile
constexpr float GROUND_SCALE = 3;  // world pixels for each of them

// The neighbours that are rock as well, as a sum.
enum Sides { NORTH = 1, SOUTH = 2, WEST = 4, EAST = 8 };

// Where a tile goes, and where chance looks for its pixels: places that lie side by side there also
// have patterns that go on into one another.
struct TileSpot {
  Pixels& to;
  int x, y;
  int chance_x, chance_y;
};

enum class Detail { none, sprout, flower, pebble };

// Floor is painted in blocks of 8 x 8 pixels. From one to the next it gets slowly darker and
// lighter, from 0 to 1: quiet ground, before which creatures stand out.
constexpr int BLOCK_PIXELS = 8;
double floor_tone(int block_x, int block_y, int seed);
void paint_floor_block(TileSpot spot, const BiomePalette& colours, double tone);
void paint_detail(Pixels& to, int x, int y, Detail detail, const BiomePalette& colours,
                  size_t flower = 0);
// Rocks: from corners that no neighbour continues they leave out some pixels.
void paint_wall(TileSpot spot, const BiomePalette& colours, int sides);

// Lakes and worn earth end anywhere on a tile. This says how many pixels from the rim each pixel
// lies, negative outside, where what is below shows.
using Depths = std::array<float, TILE_PIXELS * TILE_PIXELS>;
constexpr float DEEP = 99;  // no rim anywhere near
void paint_liquid(TileSpot spot, const BiomePalette& colours, const Depths& depths);
void paint_dirt(TileSpot spot, const BiomePalette& colours, const Depths& depths);

// On the floor below a wall.
void paint_shadow(Pixels& to, int x, int y, const BiomePalette& colours);
