#pragma once

// Paces the first minutes of a normal run: a small wave, a rift, a thief, the first boss, a new
// biome. Each event waits for a free moment and is never skipped.

#include <cstdint>

#include "content/enum_array.h"
#include "stage/biomes.h"

struct Run;

enum class Cue : uint8_t { wave, rift, thief, boss, biome };
constexpr int CUE_COUNT = 5;
constexpr double LAST_CUE_AT = 240;  // seconds

struct Director {
  EnumArray<Cue, bool, CUE_COUNT> done{};
  float rest_t = 0;                     // seconds until the next event may start
  float giant_t = 40;                   // seconds until the next check for a giant …
  float legend_t = 0;                   // … and for a wild legend
  double next_legend = 0;               // run time
  double last_giant[BIOME_COUNT] = {};  // in each biome
};
void update_director(Run& run, float dt);
bool is_done(const Run& run, Cue cue);
