#pragma once

// Reports what happened in a run to everything that counts it: statistics, missions, medals,
// challenges.

#include "content/enum_array.h"
#include "progress/deeds.h"

struct Run;

struct Deeds {
  EnumArray<Deed, int, DEED_COUNT> times{};
};

// happened(run, Deed::item_taken, {.item = item});
void happened(Run& run, Deed deed, const DeedDetails& details = {});
void count_in_run(Run& run, Deed deed);  // for this run's result only
int times(const Run& run, Deed deed);    // in this run

// Shows a reached goal as soon as no other notice is visible.
void announce_goal(Run& run);
