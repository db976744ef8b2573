#pragma once

// Writes the results of a run to the save. All winnings pass through here, because in party mode
// only medals count. Settings changed during a run are always saved.

#include "progress/save.h"

struct Run;

struct Record {
  std::optional<RunSummary> summary;  // once the run is settled
};

bool is_recorded(const Run& run);

RunResult result_of(const Run& run);  // at this moment
// Settles the run, once: coins, records and statistics.
const RunSummary& finish_run(Run& run);
// Stores the run in case the system ends the game.
void store_result(const Run& run);

double coin_factor(const Run& run);
