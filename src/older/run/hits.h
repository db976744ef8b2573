#pragma once

// Damage to enemies: the strength of hits, their statuses, and what happens at a kill.

#include "run/combat/enemy_damage.h"

namespace older {

struct Scene;

// The damage of one hit of the move with the player's current bonuses.
Blow blow_of(const Scene& scene, PlayerMove& move);
// A hit by a move: includes types, weather and critical hits, and applies burns, poison and
// slowness.
void strike(Scene& scene, Enemy& enemy, const Blow& blow, Vec2 way);

// Damage from any source. All damage to enemies goes through here.
void hurt_enemy(Scene& scene, Enemy& enemy, const EnemyHit& hit);
void finish_off(Scene& scene, Enemy& enemy);
// Updates statuses: deals damage over time and counts their timers down.
void update_ailments(Scene& scene, Enemy& enemy, float dt);

}  // namespace older
