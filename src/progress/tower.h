#pragma once

// Progress in the tower mode: cleared floors, their rewards, and possible start floors.

#include "progress/save.h"

constexpr int FLOORS_PER_RELIC = 5;

int tower_start();                // the floor on which the next climb begins
std::vector<int> tower_starts();  // the selectable ones: the first, and the one above each relic
void correct_tower_start();       // to the first floor, if the chosen one is none of these
// Relics, one for the first clear of each `FLOORS_PER_RELIC`th floor. They make the player stronger
// in the tower.
int tower_relics();

struct FloorPay {
  int coins = 0, tickets = 0, tickets10 = 0;
  bool first = false;  // the floor was cleared for the first time
  bool relic = false;
};
// Records a cleared floor and pays its reward. `more_coins` is a factor.
FloorPay clear_floor(const TowerFloorLog& fight, float more_coins = 1);
