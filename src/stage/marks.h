#pragma once

// Ground decoration: tufts, flowers, pebbles, shells and bones.

#include <array>
#include <cstdint>

#include "stage/ground_cover.h"
#include "stage/tiles.h"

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
