#pragma once

// Map marks: points of interest, which both the minimap and the pointers at the screen's edge show.
// A new kind of thing in the world adds a source in marks.cpp.

#include <vector>

#include "engine/format.h"
#include "kit/icons.h"
#include "stage/creature.h"

struct Run;

struct Mark {
  // Where it shows while it is far away.
  enum Reach : uint8_t {
    map,   // nowhere
    rim,   // at the rim of the minimap
    edge,  // there, and as an arrow at the edge of the screen
  };

  Vec2 at = {};
  Reach reach = map;
  Colour colour = {};
  const Icon* sign = nullptr;  // its icon, or else …
  Creature who = {};           // … the portrait of this creature
  Filled text = {};            // beside the arrow for the first seconds
  bool keeps_text = false;     // an instruction, which stays
  float left = INFINITY;       // seconds until it disappears
  // Height in world pixels of an arrow that hops above it while it is in view; 0 for none.
  float arrow = 0;
  bool pulses = false;  // on the minimap while the player is near
  float since = 99;     // seconds since it appeared: new ones are highlighted with rings

  // Identifies it from frame to frame.
  const void* what() const { return sign ? static_cast<const void*>(sign) : who.species; }
};

// Least important first: later ones are drawn on top.
void mark_finds(const Run& run, std::vector<Mark>& marks);  // chests, altars and the like
// Events, creatures and everything else that moves.
void mark_all_else(const Run& run, std::vector<Mark>& marks);
