#pragma once

// What the player has collected in this run and takes home.

struct Purse {
  int coins = 0, tickets = 0, tickets10 = 0;
  int capsule_coins = 0, gold_capsule_coins = 0;
  int chests_bought = 0;
};
