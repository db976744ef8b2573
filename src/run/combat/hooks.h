#pragma once

// Hooks through which the rest of a run takes part in combat: wares, altars, secrets, evolved and
// fused moves. Combat only calls them; run/combat_hooks.cpp connects them, one line each.

#include "run/combat/attack.h"

// --- A hit of the player's side
float damage_factor(Run& run, const Enemy& enemy);  // called once for each hit
void after_hit(Run& run, Enemy& enemy, float damage);
void after_kill(Run& run, const Enemy& fallen);

// --- Statuses
// Added share on its chance, duration and strength.
float status_bonus(const Run& run, Status status);
float slow_bonus(const Run& run);
float status_length(const Run& run);  // factors
float ember_damage(const Run& run);   // of burns and poison

// --- A move
bool can_cast(const Run& run);
void after_cast(Run& run, const Cast& cast);      // of an evolved move
void while_circling(Run& run, const Cast& cast);  // the same, for orbs that need no cast
// Called now and then for each flying shot and orb.
void trail(Run& run, const PlayerMove& move, Vec2 at, Vec2 velocity);
// Lets an attack affect things that aren't enemies, such as lanterns.
void reach_things(Run& run, const Area& area, const PlayerMove& move);

// --- A fused move
void update_fused(Run& run, PlayerMove& move, float dt);
Blow blow_of_fused(Run& run, PlayerMove& move, float factor);
MoveVis look_of_fused(const Run& run, const PlayerMove& move);
