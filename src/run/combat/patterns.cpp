#include "run/combat/patterns.h"

#include <array>

namespace {

constexpr int PATTERN_COUNT = int(Pattern::vortex) + 1;

std::array<Way, PATTERN_COUNT> all_ways() {
  std::array<Way, PATTERN_COUNT> ways{};
  for (auto rows : {shot_patterns, stroke_patterns, place_patterns, other_patterns})
    for (const PatternRow& row : rows) ways[size_t(row.pattern)] = row.way;
  return ways;
}

}  // namespace

Way way_of(Pattern pattern) {
  static const std::array<Way, PATTERN_COUNT> WAYS = all_ways();
  return WAYS[size_t(pattern)];
}
