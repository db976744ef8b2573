#pragma once

// Paving: stones, plates and boards in the ground. It covers the ground in places, with loose
// pieces at its edges.

#include <array>
#include <cstdint>

#include "stage/ground_cover.h"
#include "stage/tiles.h"

// What each pixel of a tile shows.
enum class Part : uint8_t { bare, stone, dark_stone, edge, joint, stripe };
constexpr int PART_COUNT = 6;
using Parts = std::array<Part, TILE_PIXELS * TILE_PIXELS>;

// `cover` is the share of the ground that is paved. The tile is found by its pixels.
void lay_paving(Parts& to, Paving paving, double cover, int left, int top, int seed);
