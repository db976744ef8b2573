#pragma once

// Notes: small lines under the clock about the run's rules and current events. A new kind of note
// is a source in notes.cpp.

#include <vector>

#include "engine/format.h"
#include "engine/maths.h"

struct Run;

struct Note {
  Filled text;
  Colour colour;
  int strength = 0;  // difficulty in bars: 1 to 5, 0 for none
};

void find_notes(const Run& run, std::vector<Note>& notes);
