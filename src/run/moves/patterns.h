#pragma once

// Attack patterns of moves that don't simply attack like their kind. Each is a short function, made
// of the building blocks in attack.h.

#include <span>

#include "run/moves/casts.h"

struct PatternRow {
  Pattern pattern;
  AttackFunction attack;
};
extern const std::span<const PatternRow> SHOT_PATTERNS, STROKE_PATTERNS, PLACE_PATTERNS,
    OTHER_PATTERNS;
