#pragma once

// Coins, tickets and other loot collected in this run.

#include <span>

struct Run;

constexpr int MAX_SPHERES = 6;

struct Purse {
  int coins = 0, tickets = 0, tickets10 = 0;
  int coins_spent = 0;  // spent during the run
  int capsule_coins = 0, gold_capsule_coins = 0;
  int candy = 0;    // of Halloween
  int spheres = 0;  // to capture creatures with
  int chests_bought = 0;
};

// earn(run, &Purse::tickets, 2);
void earn(Run& run, int Purse::*what, int count);
bool pay(Run& run, int Purse::*what, int count);  // false if there isn't enough
// The price of something that gets dearer each time: the first ones are listed, and each one after
// those costs `more` than the last.
int rising_price(std::span<const int> first, int more, int bought);
