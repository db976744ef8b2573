#pragma once

// In lands of fire, ice, lightning and poison the ground itself strikes near the player, at whoever
// stands there. Creatures of the land don't mind.

#include "content/types.h"
#include "engine/maths.h"

struct Run;

struct LandHazards {
  float next_t = 14;       // seconds in such a land until the next warning
  float strikes_in = 0;    // seconds; 0: there is none just now
  Vec2 at;                 // … there
  Type type = Type::none;  // … with this
  float suffers_t = 0;     // seconds in which the player still burns, or is poisoned …
  float tick_t = 0;        // … and until that hurts again
};

void update_land_hazards(Run& run, float dt);
void bring_land_hazard(Run& run);  // at once, in any land
void end_land_hazard(Run& run);    // before it strikes
