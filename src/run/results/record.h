#pragma once

// Writes the results of a run to the save. All winnings pass through here, because in party mode
// only medals count. Settings changed during a run are always saved.

#include "progress/save.h"

struct Run;

struct Record {
  bool settled = false;  // already written to the save
};

bool leaves_traces(const Run& run);

RunResult result_of(const Run& run);  // at this moment
// Settles the run, once: coins, records and statistics.
void finish_run(Run& run);
// Stores the run in case the system ends the game.
void store_result(const Run& run);

double coin_factor(const Run& run);
