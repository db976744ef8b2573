/*
 * Changes counts in run.purse through member pointers, so the same two functions serve different
 * kinds of loot.
 */
#include "run/player/purse.h"

#include "run/run.h"

void earn(Run& run, int Purse::*what, int count) {
  (*run.purse).*what += count;
}

bool pay(Run& run, int Purse::*what, int count) {
  int& there = (*run.purse).*what;
  if (there < count) return false;
  there -= count;
  if (what == &Purse::coins) run.purse->coins_spent += count;
  return true;
}

int rising_price(std::span<const int> first, int more, int bought) {
  const int listed = int(first.size());
  // With {10, 20} listed and `more` 5, the third costs 20 + 5 * 1 = 25. `first` mustn't be empty.
  return bought < listed ? first[size_t(bought)] : first.back() + more * (bought - listed + 1);
}
