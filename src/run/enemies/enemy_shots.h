#pragma once

// Enemy projectiles: they fly straight until they hit the player or a wall.

#include "content/types.h"
#include "engine/canvas.h"
#include "engine/pool.h"

struct Enemy;
struct Run;

struct EnemyShot {
  Vec2 at, velocity;
  float damage = 5, age = 0;
  Type type = Type::normal;
  float parting = 0;  // from its neighbours in a volley, in pixels a second
};

struct EnemyShots {
  Pool<EnemyShot> flying;
};

// The damage of its shots. `factor` below multiplies it.
float shot_damage(const Enemy& enemy);
// A fan of `full_angle` radians.
void shoot_at(Run& run, Enemy& enemy, float angle, float full_angle, int count, float factor);

void update_enemy_shots(Run& run, float dt);
void draw_enemy_shots(Canvas& canvas, const Run& run);
