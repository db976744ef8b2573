#pragma once

// What a hit leaves behind on its victim besides damage: burns, poison, a slowdown, a status.

#include "content/statuses.h"

struct HitEffects {
  int burn = 0, poison = 0;  // stacks
  float slow = 0;            // share of its speed
  Status status = Status::none;
  float chance = 0;  // of the status
};
