#pragma once

// Enemy definitions: what a species is worth as an enemy of each tier, who may come in which, and
// bosses.

#include <vector>

#include "content/behaviour.h"
#include "content/tiers.h"
#include "content/types.h"

// What an enemy is made from. The run makes it stronger as time goes by.
struct EnemyDef {
  const Species* species = nullptr;
  Behaviour behaviour = Behaviour::chase;
  float health = 10, speed = 50, damage = 1, experience = 1;

  // Of those who shoot, mark the ground, heal or call others.
  float shot_damage = 10, shot_wait = 2, range = 200;
  int fan = 5;    // bullets in one
  int zones = 3;  // at most in one cast
  const Species* minion = nullptr;
  bool rallies = false;  // a boss that calls a crowd when it is nearly beaten
};

EnemyDef enemy_of(const Species& species, int tier);

// All painted species of a tier, but for the legendary ones. With a type only those who have it,
// unless nobody has.
std::vector<const Species*> candidates(int tier, Type only = Type::none);

// Who can be a boss: all legendary ones, or others from this strength on. Never nobody.
std::vector<const Species*> boss_candidates(bool legendary, int weakest);

// Bosses fight and walk alike, whatever brings them.
Behaviour boss_behaviour(const Species& species);
float boss_speed(const Species& species);
EnemyDef boss_of(const Species& species, const BossSlot& slot);
