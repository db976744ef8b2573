#pragma once

// The side effects of a hit: burns, poison, a slowdown, a status.

#include "content/statuses.h"

struct HitEffects {
  int burn = 0, poison = 0;  // stacks
  float slow = 0;            // share of its speed
  Status status = Status::none;
  float chance = 0;  // of the status
};
