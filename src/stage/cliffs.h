#pragma once

// Paints the plateaus that nobody walks through: a quiet top, and toward the viewer a face of what
// the land is made of, from bare rock to hedges and clouds.

#include <array>

#include "stage/drift.h"
#include "stage/tiles.h"

// What the faces of a land consist of.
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
constexpr int FACE_WIDTH = 128;  // both pictures go on into themselves
constexpr int TOP_SIDE = 128;

struct CliffPictures {
  Pixels face, top;           // where the top is transparent, its patches show:
  std::array<Rgba, 3> tones;  // from dark to light
  Rgba outline, rim;          // around the top, the second one where light falls
  Rgba fringe, fringe_dark;   // what hangs over the edge
  int hangs = 0;              // pixels at most
};
CliffPictures paint_cliff(const BiomePalette& colours, Cliff cliff);

// The outline of the rocks in and around one tile, with rounded corners and a worn edge. It keeps
// within two pixels of what stops a walker.
class RockShape {
 public:
  RockShape(const TilesAround& rocks, int tile_x, int tile_y);

  // Pixels of the tile in the middle, and as many beyond it.
  bool at(int x, int y) const { return rows_[size_t(y + TILE_PIXELS)] >> (x + TILE_PIXELS) & 1; }
  // The same before its sides wore off.
  bool was_at(int x, int y) const {
    return whole_[size_t(y + TILE_PIXELS)] >> (x + TILE_PIXELS) & 1;
  }

 private:
  std::array<uint64_t, 3 * TILE_PIXELS> rows_{}, whole_{};  // a bit for each pixel
};

// Those that rise from the floor are outlined. A step on top of others is only told by its light
// edge and the shade around it.
enum class Rise : uint8_t { from_floor, from_rocks };
void paint_rocks(const TileSpot& spot, const RockShape& shape, const CliffPictures& cliff,
                 const Drift& drift, Rise rise = Rise::from_floor);
