#pragma once

// The tower mode: sixty floors, each with its own boss, which appears after a while. After beating
// it the player rests, can choose a pact, and climbs on. Enemies scale with the floor and the
// player's strength.

#include <vector>

#include "engine/pool.h"
#include "progress/save.h"

struct Enemy;
struct Run;
struct Species;

struct Tower {
  int floor = 1, cleared = 0;  // in this run
  float t = 0;                 // seconds on the floor, until its boss comes
  float surge_t = 40;          // seconds to the next surge
  float celebration_t = 0;     // seconds until the player may rest

  const Species* next_boss = nullptr;  // of this floor
  Handle<Enemy> boss;
  bool boss_fight = false;
  double fight_began = 0;  // run time
  double health_lost = 0;  // by the player until then
  std::vector<TowerFloorLog> log;

  float measure_t = 0;             // seconds until the next measurement of the player's strength
  double enemy_health_factor = 1;  // these two follow from it
  float enemy_damage_factor = 1;
};

void begin_tower(Run& run);  // starts on the floor chosen by the player
void update_tower(Run& run, float dt);

double tower_clock(const Run& run);  // the second of a normal run with enemies of the same strength
int tower_crowd(const Run& run);     // how many more enemies can be alive at once
void adapt_to_climber(const Run& run, Enemy& enemy);
constexpr float BOSS_DELAY = 50;  // seconds on each floor
