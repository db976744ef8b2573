#pragma once

// Damage and knockback of enemies. Everything that hurts an enemy goes through here.

#include "engine/maths.h"
#include "run/combat/strike.h"

struct EnemyHit {
  double amount = 0;           // at least 1 is taken
  PlayerMove* move = nullptr;  // gets the credit in the statistics; null counts as other damage
  Colour colour = {};
  Vec2 way = {};   // to be pushed along …
  float push = 0;  // … in pixels a second
  Effectiveness effectiveness = Effectiveness::plain;
  bool past_shield = false;
  bool by_ally = false;
  bool quiet = false;  // without a damage number and a sound
};

void hurt_enemy(Run& run, Enemy& enemy, const EnemyHit& hit);
void finish_off(Run& run, Enemy& enemy);  // kills it as a last hit would, with all that follows
// The same, but the health that it had left counts as nobody's damage.
void self_destruct(Run& run, Enemy& enemy);
// Damage by the weather: nobody's hit, and past shields. A kill counts in this run's result and
// leaves loot, but brings no progress.
void hurt_by_weather(Run& run, Enemy& enemy, double damage);
// Heals a part of the last hit, which is also taken out of the damage statistics.
void give_back(Run& run, Enemy& enemy, double health);
// Knockback without damage for all enemies within reach.
void push_back(Run& run, Vec2 from, float reach, float speed);
