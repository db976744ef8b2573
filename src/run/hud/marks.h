#pragma once

// Points of the world that are worth knowing of: the minimap and the pointers at the edge of the
// screen show the same ones. A new kind of thing in the world adds a source in marks.cpp.

#include <vector>

#include "engine/format.h"
#include "kit/icons.h"
#include "stage/creature.h"

struct Run;

struct Mark {
  // Where it shows when it is far away.
  enum Reach : uint8_t {
    map,   // nowhere
    rim,   // at the rim of the minimap
    edge,  // there, and an arrow at the edge of the screen leads to it
  };

  Vec2 at = {};
  Reach reach = map;
  Colour colour = {};
  const Icon* sign = nullptr;  // or else
  Creature who = {};           // its face
  Filled text = {};            // beside the arrow
  float arrow = 0;             // world pixels above it: an arrow hops there while it is in sight
  bool calls = false;          // near the player it pulses on the minimap
  float since = 99;            // seconds: rings spread from the arrow to who has just come
};

// From the least important one to the most: later ones lie on top.
void mark_finds(const Run& run, std::vector<Mark>& marks);     // what stands on the land
void mark_all_else(const Run& run, std::vector<Mark>& marks);  // what comes, goes and moves
