#pragma once

// Damage and knockback of enemies: the only way to their health, whatever hurts them.

#include "engine/maths.h"
#include "run/combat/strike.h"

struct EnemyHit {
  double amount = 0;           // at least 1 is taken
  PlayerMove* move = nullptr;  // gets the credit; without one it counts among the others
  Colour colour = {};
  Vec2 way = {};   // to be pushed along …
  float push = 0;  // … in pixels a second
  Worth worth = Worth::plain;
  bool past_shield = false;
  bool by_ally = false;
  bool quiet = false;  // without a number and a sound
};

void hurt_enemy(Run& run, Enemy& enemy, const EnemyHit& hit);
void finish_off(Run& run, Enemy& enemy);  // by the same road, as if it were struck one last time
// It recovers from a part of what just hurt it, and nobody gets the credit for that part.
void give_back(Run& run, Enemy& enemy, double health);
// Everyone within reach flies away from there, unhurt.
void push_back(Run& run, Vec2 from, float reach, float speed);
