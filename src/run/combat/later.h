#pragma once

// Delayed calls, in seconds of play: the second stroke of a flurry, the shards of a fallen rock.
// They wait while cards are open, and are dropped when the player changes place.

#include <vector>

#include "engine/small_call.h"

struct Run;

using Act = SmallCall<Run&>;

struct Later {
  struct Waiting {
    float left;  // seconds
    Act act;
  };
  std::vector<Waiting> waiting;
};

// Calls that are due in the same frame run in the order of their registration. `act` may capture
// values, handles, and the player's moves, which last as long as the run. Other objects can be gone
// by then.
void later(Run& run, float seconds, Act act);
void update_later(Run& run, float dt);
