#pragma once

// Wild creatures find their way round rocks, trees, altars and each other, so that a horde closes
// the ring around the player.

#include "engine/maths.h"

struct Enemy;
struct Run;

// How far one has turned aside from its way, in radians: it feels along what stops it, always to
// the same side, until the way is free again.
struct Detour {
  float turn = 0;
};
// Like `drift`, but nothing small stops it for long.
void find_way(Run& run, Enemy& enemy, Vec2 velocity, float dt);
