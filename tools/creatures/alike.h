#pragma once

// Finds creatures with too similar silhouettes. Colours are ignored, because they can't be seen at
// night or from far away.

#include <string>
#include <vector>

#include "creatures/rows.h"

// What both outlines cover, as a share of what either covers, from ahead and from the side
// together, foot on foot.
struct Pair {
  const Species *one, *other;
  float share;
};

// How much of their outlines unrelated creatures may share, and stages of one family.
constexpr float MAX_SHARED_BY_STRANGERS = .90f, MAX_SHARED_BY_STAGES = .72f;

struct Resemblance {
  std::vector<Pair> strangers;  // of different families, too much alike; the worst first
  std::vector<Pair> barely_grown;
  std::vector<Pair> nearest;  // for each chosen one the stranger that is most like it
};
// Only pairs with one of `chosen`, which points to `all`.
Resemblance compare_outlines(const std::vector<Species>& all,
                             const std::vector<const Species*>& chosen);
