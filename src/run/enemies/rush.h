#pragma once

// The boss rush: one boss after another, each stronger than the last, with a breath between them,
// until the player falls.

#include "content/enemies.h"

struct Run;

struct Rush {
  int bosses = 0;                 // that have come
  float rests = 5;                // seconds to the next one, counted while none is there
  const Species* next = nullptr;  // known during the breath, so that its pictures are there
};

void bring_rush(Run& run, float dt);
// The boss after `before` others, for a player who needs so much experience for the next level.
EnemyDef rush_boss(const Species& species, int before, float level_experience);
