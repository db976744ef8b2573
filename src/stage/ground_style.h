#pragma once

// The look of the ground in each biome: its tones, its paving, and what grows or lies there.

#include "stage/cliffs.h"
#include "stage/marks.h"
#include "stage/mottling.h"
#include "stage/paving.h"

// The colours of what lies on worn earth: nothing, dents, dust, and pebbles from their light to
// their shadow.
constexpr size_t GRIT_COUNT = 6;

constexpr int MOST_HANGS = 4;  // blades of grass; nothing else is as long

// What the ground is made of where it is bare: on paths, beaches and, a little of it, in its
// lighter patches.
enum class Soil : uint8_t {
  earth,  // under grass
  dust,   // of the floor itself
  snow,   // trodden
  sand,
  ash,
  chalk,
  rust,
};

struct Cover {
  Paving paving;
  double paved;  // share of the ground, 0 to 1
  Soil soil;
  int hangs;               // pixels, at most, that hang over the rim of worn earth
  GroundMark often, also;  // in thick clusters, and here and there
  GroundMark gathered;     // in clusters of its own
  GroundMark rare;
  GroundMark aloft;   // large, on the cliffs
  GroundMark afloat;  // on the lakes
  int daylight = 0;   // levels of 255 that the sun adds to the biome's own colours
  bool grassy() const { return hangs == MOST_HANGS; }
};

using PatchTones = std::array<Rgba, Mottling::LEVELS>;  // from dark patches to light ones

// Computed on first use.
struct GroundStyle {
  explicit GroundStyle(int number);
  Cover cover;
  std::array<PatchTones, PART_COUNT> floor;  // for each part of the paving
  PatchTones dirt, beach, liquid;
  std::array<Rgba, GRIT_COUNT> grit;
  Rgba dirt_rim, dirt_lit;  // in the shadow of what hangs over it, and where it rises to the light
  Rgba shore, foam, shallow;
  MarkColours marks;
  CliffPictures cliff;
};
const GroundStyle& ground_style(int biome);  // on any core
