#pragma once

// Wild creatures find their way round rocks, trees and altars that stand between them and the
// player.

#include "engine/maths.h"

struct Enemy;
struct Run;

// How far one has turned aside from its way, in radians: it feels along what stops it, always to
// the same side, until the way is free again.
struct Detour {
  float turn = 0;
};
// Like `drift`, but no small thing stops it for long.
void find_way(Run& run, Enemy& enemy, Vec2 velocity, float dt);
