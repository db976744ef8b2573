#pragma once

// Biome hazards: in biomes of fire, ice, lightning and poison, marked spots near the player erupt
// and hurt everyone there, except native types.

#include "content/types.h"
#include "engine/maths.h"

struct Run;

struct BiomeHazards {
  float next_t = 14;         // seconds in such a biome until the next warning
  float strikes_in = 0;      // seconds until it erupts; 0 if there is none
  Vec2 at;                   // … at this place
  Type type = Type::none;    // … with this type
  float after_effect_t = 0;  // seconds for which the player still burns or is poisoned …
  float tick_t = 0;          // … and until that hurts again
};

void update_biome_hazards(Run& run, float dt);
void bring_biome_hazard(Run& run);  // at once, in any biome
void end_biome_hazard(Run& run);    // cancels it
