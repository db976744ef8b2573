#pragma once

// Enemy definitions: the stats of a species as an enemy of each tier, and the species of each tier
// and of bosses.

#include <vector>

#include "content/behaviour.h"
#include "content/tiers.h"
#include "content/types.h"

// The base stats of an enemy, which the run scales over time.
struct EnemyDef {
  const Species* species = nullptr;
  Behaviour behaviour = Behaviour::chase;
  float health = 10, speed = 50, damage = 1, experience = 1;

  // Only for behaviours that shoot, mark the ground, heal or summon.
  float shot_damage = 10, shot_wait = 2, range = 200;
  int fan = 5;    // bullets in one
  int zones = 3;  // at most in one cast
  const Species* minion = nullptr;
  bool rallies = false;  // a boss that summons enemies when it is nearly beaten
};

EnemyDef enemy_of(const Species& species, int tier);

// All species with sprites of a tier, except legendary ones. `only` restricts the type, unless no
// species has it.
std::vector<const Species*> candidates(int tier, Type only = Type::none);

// Species that can be bosses: all legendary ones, or others whose strength is `weakest` or up to
// 110 more. If there are none, the strong ones, so that it is never empty.
std::vector<const Species*> boss_candidates(bool legendary, int weakest);

// Keeps the behaviour of a boss the same wherever it appears.
Behaviour boss_behaviour(const Species& species);
float boss_speed(const Species& species);
constexpr float BOSS_HEALTH_FACTOR = 1.35f;  // on the health of its slot
EnemyDef boss_of(const Species& species, const BossSlot& slot);
