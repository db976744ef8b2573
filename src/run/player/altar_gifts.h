#pragma once

// What the altars of caves have given: each one strengthens statuses that the player causes, for
// the rest of the run.

#include "content/enum_array.h"
#include "content/enum_set.h"
#include "content/statuses.h"

struct Run;

struct AltarGifts {
  EnumArray<Status, int, int(Status::none)> levels{};
  int slow_level = 0;  // of slowness, which isn't a status
};

// An altar without statuses strengthens slowness.
bool can_strengthen(const Run& run, EnumSet<Status> statuses);  // false once all are at their most
void strengthen(Run& run, EnumSet<Status> statuses);

// The bonus on the chance, duration and strength of a status: a share, 0 at first.
float altar_gift(const Run& run, Status status);
float altar_slowness(const Run& run);  // the same for slowness
