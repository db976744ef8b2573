#pragma once

// What happens on the way through the open land: somebody needs help, a merchant passes by, an
// invasion begins. Each of them is a file of its own, and a row of the table in map_events.cpp.

#include "run/owned.h"

struct Run;

struct MapEvents {};

// Whether something greater goes on, so that nothing may begin on the map.
bool is_map_busy(const Run& run);
