/*
 * Merges four pattern tables into one array, where a later table wins for a repeated pattern.
 */
#include "run/combat/patterns.h"

#include "content/enum_array.h"

namespace {

constexpr int PATTERN_COUNT = int(Pattern::vortex) + 1;

EnumArray<Pattern, Way, PATTERN_COUNT> all_ways() {
  EnumArray<Pattern, Way, PATTERN_COUNT> ways{};
  for (auto rows : {shot_patterns, stroke_patterns, place_patterns, other_patterns})
    for (const PatternRow& row : rows) ways[row.pattern] = row.way;
  return ways;
}

}  // namespace

Way way_of(Pattern pattern) {
  // Built on the first call, so it doesn't depend on when other source files initialize their
  // tables.
  static const EnumArray<Pattern, Way, PATTERN_COUNT> WAYS = all_ways();
  return WAYS[pattern];
}
