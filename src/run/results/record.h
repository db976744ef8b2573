#pragma once

// What a run leaves behind in the save. What it wins passes through here, because a party wins
// nothing but medals. What the player sets up meanwhile is always kept.

#include "progress/save.h"

struct Run;

struct Record {
  bool settled = false;  // the save knows of this run
};

bool leaves_traces(const Run& run);

RunResult result_of(const Run& run);  // as it stands now
// Settles it, once: coins, records and statistics.
void finish_run(Run& run);
// In case the player never comes back.
void store_result(const Run& run);

double coin_factor(const Run& run);
