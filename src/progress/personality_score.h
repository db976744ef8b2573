#pragma once

// What the answers of the personality test say about the player, and which starters suit them.

#include <vector>

#include "content/personality.h"

class PersonalityScore {
 public:
  void add(const Answer& answer);
  Trait strongest() const;                 // among equals, the one that got points first
  int fit(int starter) const;              // by its place in the list
  std::vector<int> best_starters() const;  // all that suit equally well

 private:
  std::array<int, TRAIT_COUNT> points_{};
  std::vector<Trait> order_;  // in which they got their first points
};
