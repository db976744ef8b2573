#pragma once

// Damage to wild creatures: how strong a move strikes, what it leaves behind, and how they fall.

#include "run/combat/enemy_damage.h"

namespace older {

struct Scene;

// One hit of the move, as strong as the player is now.
Blow blow_of(const Scene& scene, PlayerMove& move);
// By a move: types, weather and critical hits count, and burns, poison and slowness stay.
void strike(Scene& scene, Enemy& enemy, const Blow& blow, Vec2 way);

// By anything. Nothing else takes their health.
void hurt_enemy(Scene& scene, Enemy& enemy, const EnemyHit& hit);
void finish_off(Scene& scene, Enemy& enemy);
// Burns and poison hurt, and all wears off.
void update_ailments(Scene& scene, Enemy& enemy, float dt);

}  // namespace older
