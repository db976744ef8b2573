#pragma once

// Simulates the player between two runs, without the menu: claims rewards, spends them, and chooses
// the next mode.

#include <string>

#include "engine/random.h"
#include "progress/run_setup.h"

class Spender {
 public:
  explicit Spender(uint64_t seed) : random_(seed) {}

  std::string spend();  // a summary in one line
  RunSetup next_run();

 private:
  void choose_partner();
  int buy_upgrades();
  void choose_moves();

  Random random_;
};
