/*
 * Gathers the four pattern tables into one array indexed by pattern, built once at the first
 * lookup. A pattern listed in none of them yields a value-initialised entry.
 */
#include "run/moves/patterns.h"

#include "content/enum_array.h"

namespace {

EnumArray<Pattern, AttackFunction, PATTERN_COUNT> all_patterns() {
  EnumArray<Pattern, AttackFunction, PATTERN_COUNT> attacks{};
  for (auto rows : {SHOT_PATTERNS, STROKE_PATTERNS, PLACE_PATTERNS, OTHER_PATTERNS})
    for (const PatternRow& row : rows) attacks[row.pattern] = row.attack;
  return attacks;
}

}  // namespace

AttackFunction attack_of(Pattern pattern) {
  static const EnumArray<Pattern, AttackFunction, PATTERN_COUNT> ATTACKS = all_patterns();
  return ATTACKS[pattern];
}
