#pragma once

// Scoring of the personality test: the player's strongest trait and the best starters.

#include <vector>

#include "content/personality.h"

class PersonalityScore {
 public:
  void add(const Answer& answer);
  Trait strongest() const;                 // on a tie, the one that got points first
  int fit(int starter) const;              // by its index in the list
  std::vector<int> best_starters() const;  // all with the highest score

 private:
  std::array<int, TRAIT_COUNT> points_{};
  std::vector<Trait> order_;  // in which they got their first points
};
