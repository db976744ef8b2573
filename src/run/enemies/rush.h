#pragma once

// The boss rush mode: one boss after another, each stronger than the last, with a short break
// between them.

#include "content/enemies.h"

struct Run;

struct Rush {
  int bosses = 0;                 // so far
  float next_t = 5;               // seconds to the next one, counted while none is alive
  const Species* next = nullptr;  // chosen during the break, so that its sprites can load
};

void bring_rush(Run& run, float dt);
// The definition of the boss after `before` others. Its reward scales with the experience needed
// for the next level.
EnemyDef rush_boss(const Species& species, int before, float level_experience);
