#pragma once

// Writes the results of a run to the save. All winnings pass through here, because in party mode
// only medals count. Settings changed during a run are always saved.

#include "progress/save.h"

struct Run;

constexpr float STORE_INTERVAL = 30;  // seconds of play

struct Record {
  std::optional<RunSummary> summary;  // once the run is settled
  float store_t = STORE_INTERVAL;     // seconds until it is stored again
};

bool is_recorded(const Run& run);

RunResult result_of(const Run& run);  // at this moment
// Settles the run, once: coins, records and statistics.
const RunSummary& finish_run(Run& run);
// Stores the run in case the game ends now: the next start settles it.
void store_result(Run& run);
void store_regularly(Run& run, float dt);  // so that a crash costs little

double coin_factor(const Run& run);
