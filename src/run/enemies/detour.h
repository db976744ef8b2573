#pragma once

// Obstacle avoidance: enemies find their way around rocks, trees, altars and each other, so that a
// horde surrounds the player.

#include "engine/maths.h"

struct Enemy;
struct Run;

// Wall following: how far it has turned aside, in radians. It keeps to the same side of the
// obstacle until the way is free.
struct Detour {
  float turn = 0;
};
// Like `drift`, but it walks around obstacles.
void find_way(Run& run, Enemy& enemy, Vec2 velocity, float dt);
