#pragma once

// The tower: sixty floors, each with a boss of its own that comes after a while. After it the
// player rests, may seal a pact, and climbs on. Enemies grow with the floors, and with the player.

#include <vector>

#include "content/pacts.h"
#include "engine/pool.h"
#include "progress/save.h"

struct Enemy;
struct Run;
struct Species;

struct Tower {
  int floor = 1, cleared = 0;  // in this run
  float t = 0;                 // seconds on the floor, until its boss comes
  float surge_t = 40;          // seconds to the next surge
  float celebrates = 0;        // seconds until the player may rest

  const Species* next = nullptr;  // boss of this floor
  Handle<Enemy> boss;
  bool fights = false;  // it is here
  double began = 0;     // run time at which it came
  double lost = 0;      // health that the player had lost by then, in all
  std::vector<TowerFloorLog> log;

  float look_in = 0;  // seconds until the player's strength is measured again
  double foe_hp = 1;  // how much stronger that makes enemies
  float foe_dmg = 1;

  std::vector<Pact> pacts;
  int felled = 0;  // enemies, when the last pact was sealed that grows with them
};

void begin_tower(Run& run);  // on the floor that the player has chosen
void update_tower(Run& run, float dt);

double tower_clock(const Run& run);  // an ordinary run's second at which enemies are as strong
int tower_crowd(const Run& run);     // enemies more than elsewhere
void adapt_to_climber(const Run& run, Enemy& enemy);
constexpr float BOSS_WAITS = 50;  // seconds on each floor
