#pragma once

// Ground decoration: tufts, flowers, pebbles, shells and bones.

#include <array>
#include <cstdint>

#include "stage/tiles.h"

enum class GroundMark : uint8_t {
  none,
  tuft,
  blades,
  clover,
  flower,
  mushroom,
  fern,
  leaves,
  twig,
  pebbles,
  stone,
  crack,
  embers,
  dune,
  starfish,
  coral,
  bone,
  shards,
  snowdrift,
  frost,
  wisp,
  feather,
  petals,
  rune,
  wax,
  bolts,
  grate,
  puddle,
  bubbles,
  lily,
  reeds,
  wave,
  floe,
  slag,
  moss,
  // These look solid, and are only used on cliffs.
  shrub,
  boulder,
  stump,
  spires,
  grave,
};

// The colour of each letter in their drawings.
struct MarkColours {
  explicit MarkColours(const BiomePalette& colours);
  std::array<Rgba, 128> letters{};
  std::array<Rgba, 3> flowers, petals;  // the second ones are darker
};

struct MarkSize {
  int w, h;
};
MarkSize size_of(GroundMark mark);
constexpr MarkSize LARGEST_MARK{18, 11};

// It may overlap the tile's edges: only the part inside is painted. There are six looks: two for
// each kind of flower, and the odd ones are mirrored.
void paint_mark(const TileSpot& spot, int x, int y, GroundMark mark, const MarkColours& colours,
                int look);
