#pragma once

// Simulates the player between two runs, without the menu: claims rewards, spends them, and chooses
// the next run.

#include <set>
#include <string>

#include "content/enum_array.h"
#include "content/modes.h"
#include "engine/random.h"
#include "playtest/ledger.h"
#include "progress/run_setup.h"

class Spender {
 public:
  explicit Spender(uint64_t seed) : random_(seed) {}

  std::string spend();  // a summary in one line
  RunSetup next_run();
  Ledger& ledger() { return ledger_; }

 private:
  int next_creature(bool may_be_new);
  Mode another_mode();

  Random random_;
  Ledger ledger_;
  std::set<int> played_;  // species that have been out
  EnumArray<Mode, int, MODE_COUNT> runs_;
};
