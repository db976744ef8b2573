#pragma once

// Gives the first minutes of a normal run their shape: a small wave, a rift, a thief, the first
// boss, a new land. Each waits for a free moment instead of being left out.

#include <cstdint>

#include "content/enum_array.h"
#include "stage/themes.h"

struct Run;

enum class Cue : uint8_t { wave, rift, thief, boss, land };
constexpr int CUE_COUNT = 5;

struct Director {
  EnumArray<Cue, bool, CUE_COUNT> done{};
  float rests = 0;                      // seconds until it may bring something again
  float giant_t = 40;                   // until it looks whether a giant may come
  float legend_t = 0;                   // … a wild legend
  double next_legend = 0;               // run time
  double last_giant[BIOME_COUNT] = {};  // in each land
};
void update_director(Run& run, float dt);
bool is_done(const Run& run, Cue cue);
