#pragma once

// A player between two runs, without a screen: takes what is due, spends what was earned, and
// decides how to play next, as a person would.

#include <string>

#include "engine/random.h"
#include "progress/run_setup.h"

class Spender {
 public:
  explicit Spender(uint64_t seed) : random_(seed) {}

  std::string spend();  // what it did, in one line
  RunSetup next_run();

 private:
  void choose_partner();
  int buy_upgrades();
  void choose_moves();

  Random random_;
};
