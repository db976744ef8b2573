#pragma once

// Where the rest of a run takes part in combat: the merchant's wares, altars, secrets, evolved and
// fused moves. Combat calls these functions and knows nothing of who answers: that stands in
// run/combat_hooks.cpp, one line each.

#include "run/combat/attack.h"

// --- A hit of the player's side
float damage_factor(Run& run, const Enemy& enemy);  // once for each hit
void after_hit(Run& run, Enemy& enemy, float damage);
void after_kill(Run& run, const Enemy& fallen);

// --- Statuses
float status_bonus(const Run& run, Status status);  // on its chance, length and strength: a share
float slow_bonus(const Run& run);
float status_length(const Run& run);  // factors
float ember_damage(const Run& run);   // of burns and poison

// --- A move
bool can_cast(const Run& run);
void after_cast(Run& run, const Cast& cast);      // of an evolved move
void while_circling(Run& run, const Cast& cast);  // the same, for orbs that need no cast
// Behind every shot and orb, now and then.
void trail(Run& run, const PlayerMove& move, Vec2 at, Vec2 velocity);
// Everything in the area that isn't an enemy.
void reach_things(Run& run, const Area& area, const PlayerMove& move);

// --- A fused move
void update_fused(Run& run, PlayerMove& move, float dt);
Blow blow_of_fused(Run& run, PlayerMove& move, float factor);
MoveVis look_of_fused(const Run& run, const PlayerMove& move);
