#pragma once

// Moves with a choreography of their own. Each is a short score in the words of attack.h: its
// lines from top to bottom are the attack.

#include <span>

#include "run/combat/casts.h"

struct PatternRow {
  Pattern pattern;
  Way way;
};
extern const std::span<const PatternRow> shot_patterns, stroke_patterns, place_patterns,
    other_patterns;
