#pragma once

// Orbs that circle around the player while their move is active.

#include "engine/canvas.h"
#include "engine/pool.h"
#include "run/combat/struck.h"
#include "run/player/moves.h"

struct Enemy;
struct Run;

struct Satellite {
  PlayerMove* move = nullptr;
  float angle = 0;
  float radius = 60, size = 8;  // of its orbit, and of the orb
  float age = 0;
  double moved_at = 0;  // run time
  Vec2 at = {};
  float trail_wait = 0;
  HitCooldowns cooldowns = {};
};

struct Orbit {
  Pool<Satellite> satellites;
};

void update_orbit(Run& run, PlayerMove& move, float dt);
// Despawns those whose move is no longer active.
void end_idle_orbits(Run& run);
void end_orbits(Run& run);
void draw_orbit(Canvas& canvas, const Run& run);
