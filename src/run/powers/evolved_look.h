#pragma once

// Evolved moves are seen to be so: a seal flashes up on the ground when they evolve, sparks of
// their type fly out at every cast, in a figure that is each move's own, and their shots leave a
// trail.

#include "engine/canvas.h"
#include "engine/pool.h"
#include "run/combat/attack.h"

// What is always the same for one move.
struct EvolvedLook {
  std::array<EffectShape, 2> sparks;  // the second is every third of them
  EffectShape sign;                   // on the seal
  Palette palette;
  float size;
  int count;
  float spin;   // 1 or -1
  int figure;   // in which the sparks fly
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
void draw_seals(Canvas& canvas, const Run& run, const Rect& seen);
