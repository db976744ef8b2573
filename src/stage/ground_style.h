#pragma once

// The look of the ground in each biome: its tones, its paving, and what grows or lies there.

#include "stage/cliffs.h"
#include "stage/marks.h"
#include "stage/mottling.h"
#include "stage/paving.h"

// The colours of what lies on worn earth: nothing, dents, dust, and pebbles from their light to
// their shadow.
constexpr size_t GRIT_COUNT = 6;

using PatchTones = std::array<Rgba, Mottling::LEVELS>;  // from dark patches to light ones

// Computed on first use.
struct GroundStyle {
  explicit GroundStyle(int number);
  GroundCover cover;
  std::array<PatchTones, PART_COUNT> floor;  // for each part of the paving
  PatchTones dirt, beach, liquid;
  std::array<Rgba, GRIT_COUNT> grit;
  Rgba dirt_rim, dirt_lit;  // in the shadow of what hangs over it, and where it rises to the light
  Rgba shore, foam, shallow;
  MarkColours marks;
  CliffPictures cliff;
};
const GroundStyle& ground_style(int biome);  // on any core
