#pragma once

// Projectiles of the player and its allies: flight, homing, collision and piercing.

#include "engine/canvas.h"
#include "run/combat/strike.h"
#include "run/combat/struck.h"
#include "stage/move_look.h"

struct Shot {
  Blow blow;        // fixed at the launch
  Vec2 at, before;  // now, and a frame ago
  Vec2 velocity;
  float radius = 6;
  float life = 1.4f, age = 0;  // seconds
  int pierce = 0;              // enemies that it can still pass through, or …
  static constexpr int THROUGH_ALL = 9999;
  Struck struck;

  float homing = 0;    // how sharply it steers towards the nearest enemy
  float turn = 0;      // radians a second
  int ricochets = 0;   // bounces left, each towards the next enemy
  int burst = 0;       // smaller shots that it splits into at its end
  bool drips = false;  // leaves harmful puddles behind
  float drip_wait = 0;
  float return_after = 0;  // seconds, for a boomerang
  float return_speed = 0;
  bool returning = false;

  EffectShape shape = EffectShape::none;
  Palette palette = {};
  Trail trail = {};
  float trail_wait = 0;
};
constexpr float TRAIL_INTERVAL = 0.14f;  // seconds
constexpr int MAX_SHOTS = 90;            // the oldest despawns

struct Shots {
  Pool<Shot> flying;
};

// The caller can set the special fields of the result.
Shot& launch(Run& run, PlayerMove& move, Vec2 from, Vec2 velocity, float life, int pierce);
// Spread evenly in all directions.
void launch_ring(Run& run, PlayerMove& move, Vec2 from, int count, float speed, float life,
                 float factor);

void update_shots(Run& run, float dt);
void draw_shots(Canvas& canvas, const Run& run);
