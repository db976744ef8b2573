#pragma once

// Spawns enemies: a stream that grows over time, surges from one side, and a boss every three
// minutes.

#include "run/enemies/enemy.h"

namespace older {

struct Scene;

void update_spawner(Scene& scene, float dt);

Enemy& place_enemy(Scene& scene, const EnemyDef& def, Vec2 at, const EnemyScale& scale = {},
                   bool boss = false);
constexpr float ANYWHERE = NAN;
void spawn_one(Scene& scene, float angle = ANYWHERE);  // just outside the screen
void greet(Scene& scene);                              // the first three, nearer

}  // namespace older
