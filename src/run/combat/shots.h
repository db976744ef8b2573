#pragma once

// The projectiles of the player's side: how they fly, whom they hit, and how they end.

#include "engine/canvas.h"
#include "run/combat/strike.h"
#include "run/combat/struck.h"
#include "stage/move_vis.h"

struct Shot {
  Blow blow;        // as strong as at the launch
  Vec2 at, before;  // now, and a frame ago
  Vec2 velocity;
  float radius = 6;
  float life = 1.4f, age = 0;  // seconds
  int pierce = 0;              // enemies that it still passes through
  Struck struck;

  float homing = 0;    // how sharply it turns to the nearest enemy
  float turn = 0;      // radians a second
  int ricochets = 0;   // enemies that it still bounces off, towards the next
  int burst = 0;       // smaller shots that fly out of it at its end
  bool drips = false;  // leaves harmful puddles behind
  float drip_wait = 0;
  float turns_back = 0;  // a boomerang: after so many seconds …
  float back_speed = 0;  // … and so fast
  bool returns = false;

  EffectShape shape = EffectShape::none;
  Palette palette = {};
  Trail trail = {};
  float trail_wait = 0;
};
constexpr float TRAIL_EVERY = 0.14f;  // seconds
constexpr int MOST_SHOTS = 90;        // the oldest gives way

struct Shots {
  Pool<Shot> flying;
};

// Whoever calls may still change what is particular about it.
Shot& launch(Run& run, PlayerMove& move, Vec2 from, Vec2 velocity, float life, int pierce);
// Evenly to all sides.
void launch_ring(Run& run, PlayerMove& move, Vec2 from, int count, float speed, float life,
                 float factor);

void update_shots(Run& run, float dt);
void draw_shots(Canvas& canvas, const Run& run);
