#pragma once

// What happened in a run: whoever did it says so here, once, and all that listen to it hear of it.

#include "content/enum_array.h"
#include "progress/deeds.h"

struct Run;

struct Deeds {
  EnumArray<Deed, int, DEED_COUNT> times{};
};

// happened(run, Deed::item_taken, {.item = item});
void happened(Run& run, Deed deed, const DeedDetails& details = {});
int times(const Run& run, Deed deed);  // in this run

// Shows a goal that was reached, as soon as no other notice is in its place.
void announce_goal(Run& run);
