#pragma once

// The bot's destinations: portals, chests and pickups, with pathfinding around obstacles.

#include "engine/maths.h"

struct Run;

struct Errand {
  Vec2 to;                        // the destination
  Vec2 next;                      // the next waypoint
  float worth = 0;                // its value in points; 0 for no destination
  double since = 0, planned = 0;  // run times of the start, and of the last path search
};

void choose_errand(const Run& run, Errand& errand);
