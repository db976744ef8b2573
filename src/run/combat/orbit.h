#pragma once

// What circles around the player as long as their move is in use.

#include "engine/canvas.h"
#include "engine/pool.h"
#include "run/combat/struck.h"
#include "run/player/moves.h"

struct Enemy;
struct Run;

struct Satellite {
  PlayerMove* move = nullptr;
  float angle = 0;
  float radius = 60, size = 8;  // of its circle, and its own
  float age = 0;
  double moved_at = 0;  // run time
  Vec2 at = {};
  float trail_wait = 0;
  Spared spared = {};
};

struct Orbit {
  Pool<Satellite> satellites;
};

void update_orbit(Run& run, PlayerMove& move, float dt);
// Those whose move is no longer in use are gone.
void end_idle_orbits(Run& run);
void draw_orbit(Canvas& canvas, const Run& run);
