#pragma once

// What the save knows of the tower: which floors were cleared, what that paid, and where a climb
// may begin.

#include "progress/save.h"

int tower_start();                // the floor on which the next climb begins
std::vector<int> tower_starts();  // that can be chosen: the first, and the one above each relic
// Each fifth floor leaves a relic when it is cleared first. Relics make the player stronger in the
// tower.
int tower_relics();

struct FloorPay {
  int coins = 0, tickets = 0, tickets10 = 0;
  bool first = false;  // time that the floor was cleared
  bool relic = false;
};
// Notes the fight and pays for it, at once. `more_coins` is a factor.
FloorPay clear_floor(const TowerFloorLog& fight, float more_coins = 1);
