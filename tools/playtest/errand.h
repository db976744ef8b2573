#pragma once

// What a good player goes for: a portal, a chest, whatever lies about. It finds its way around what
// stands in between.

#include "engine/maths.h"

struct Run;

struct Errand {
  Vec2 to;                        // where it wants to be
  Vec2 next;                      // the next point on the way there
  float worth = 0;                // points; 0: it wants nothing
  double since = 0, planned = 0;  // run time at which it set out, and last thought of its way
};

void choose_errand(const Run& run, Errand& errand);
