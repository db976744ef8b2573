#pragma once

// Small lines under the clock say what is special about this run, and about this minute. A new
// kind of line is a source in notes.cpp.

#include <vector>

#include "engine/format.h"
#include "engine/maths.h"

struct Run;

struct Note {
  Filled text;
  Colour colour;
  int strength = 0;  // of the wild, in bars: 1 to 5, or none
};

void find_notes(const Run& run, std::vector<Note>& notes);
