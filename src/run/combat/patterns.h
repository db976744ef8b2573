#pragma once

// Attack patterns of moves that don't simply attack like their kind. Each is a short function, made
// of the building blocks in attack.h.

#include <span>

#include "run/combat/casts.h"

struct PatternRow {
  Pattern pattern;
  Way way;
};
extern const std::span<const PatternRow> shot_patterns, stroke_patterns, place_patterns,
    other_patterns;
