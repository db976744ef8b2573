#pragma once

// Paints the cliffs that block the way: a plain top, and a front face in the biome's material, from
// bare rock to hedges and clouds.

#include <array>

#include "stage/mottling.h"
#include "stage/tiles.h"

// The material of the faces.
enum class Cliff : uint8_t {
  turf,  // stones under grass
  stones,
  columns,
  strata,
  crystals,
  ice,
  hedge,
  cloud,
  masonry,
  planks,  // a palisade
  comb,    // of bees
  plates,  // of steel
};

constexpr int FACE_HEIGHT = 15;  // pixels; the uppermost rows are partly empty: a broken edge
constexpr int FACE_WIDTH = 128;  // both pictures tile seamlessly
constexpr int TOP_SIDE = 128;
constexpr int KERB = 5;  // width in pixels of the stones along the edges of the top

struct CliffPictures {
  Pixels kerb;                // so that one sees from all sides that the top is raised
  Pixels face, top;           // where the top is transparent, its patches show:
  std::array<Rgba, 3> tones;  // from dark to light
  Rgba outline, rim;          // around the top, the second one where light falls
  Rgba fringe, fringe_dark;   // what hangs over the edge
  int overhang = 0;           // pixels at most
};
CliffPictures paint_cliff(const BiomePalette& colours, Cliff cliff);

// The outline of the rocks in and around one tile, with rounded corners and a worn edge. It stays
// within two pixels of the collision shape.
class RockShape {
 public:
  RockShape(const TilesAround& rocks, int tile_x, int tile_y);

  // For the pixels of the middle tile, and as many beyond it on each side.
  bool at(int x, int y) const { return rows_[size_t(y + TILE_PIXELS)] >> (x + TILE_PIXELS) & 1; }
  // The same before its sides wore off.
  bool was_at(int x, int y) const {
    return whole_[size_t(y + TILE_PIXELS)] >> (x + TILE_PIXELS) & 1;
  }

 private:
  std::array<uint64_t, 3 * TILE_PIXELS> rows_{}, whole_{};  // a bit for each pixel
};

// Rocks that rise from the floor are outlined. A second level on top of rocks only has a light edge
// and a shadow around it.
enum class Rise : uint8_t { from_floor, from_rocks };
void paint_rocks(const TileSpot& spot, const RockShape& shape, const CliffPictures& cliff,
                 const Mottling& mottling, Rise rise = Rise::from_floor);
