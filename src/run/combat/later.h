#pragma once

// Delayed calls, in seconds of play: the second stroke of a flurry, the shards of a fallen
// rock. It waits while cards are open, and is forgotten when the run moves to another place.

#include <vector>

#include "engine/small_call.h"

struct Run;

using Act = SmallCall<Run&>;

struct Later {
  struct Waiting {
    float t;  // seconds
    Act act;
  };
  std::vector<Waiting> waiting;
};

// What is due in the same frame happens in the order in which it was asked for. `act` holds values
// and handles only: whatever it speaks of may be gone by then.
void later(Run& run, float seconds, Act act);
void update_later(Run& run, float dt);
