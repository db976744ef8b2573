#pragma once

// Visual effects of evolved moves: a seal on the ground when they evolve, sparks at every cast in a
// pattern unique to each move, and trails behind their projectiles.

#include "engine/canvas.h"
#include "engine/pool.h"
#include "run/moves/attack.h"

// Derived from the move's id, so always the same.
struct EvolvedLook {
  std::array<EffectShape, 2> sparks;  // every third spark is the second one
  EffectShape sign;                   // on the seal
  Palette palette;
  float size;
  int count;
  float spin;   // 1 or -1
  int figure;   // the pattern of the sparks
  int pattern;  // of the seal
};
EvolvedLook evolved_look(const Run& run, const PlayerMove& move);

struct Seal {
  Vec2 at;
  EvolvedLook look = {};
  float radius = 0, life = 1, age = 0;  // seconds
};
struct Seals {
  Pool<Seal> all;
};

void show_evolved_cast(Run& run, const Cast& cast);
void show_evolution(Run& run, const PlayerMove& move);
// A few sparks where a gift strikes.
void puff(Run& run, const PlayerMove& move, Vec2 at, int count = 12);
void show_great_blow(Run& run, const PlayerMove& move, Vec2 at, float radius);
void trail_evolved(Run& run, const PlayerMove& move, Vec2 at, Vec2 velocity);

void update_seals(Run& run, float dt);
void draw_seals(Canvas& canvas, const Run& run);
