#pragma once

// How the player's side hurts wild creatures: from the strength of a move to what falls.

#include "run/combat/enemy_damage.h"

namespace older {

struct Scene;

// As the move strikes just now.
Blow blow_of(const Scene& scene, PlayerMove& move);
// With types, weather, critical hits and whatever the move leaves behind.
void strike(Scene& scene, Enemy& enemy, const Blow& blow, Vec2 way);

// The only way to their health, whatever hurts them.
void hurt_enemy(Scene& scene, Enemy& enemy, const EnemyHit& hit);
void finish_off(Scene& scene, Enemy& enemy);
// What it suffers from runs out, and hurts until then.
void update_ailments(Scene& scene, Enemy& enemy, float dt);

}  // namespace older
