/*
 * Adds up points per trait from the answers, then derives the strongest trait and the fitting
 * starters from the totals.
 */
#include "progress/personality_score.h"

#include <algorithm>

void PersonalityScore::add(const Answer& answer) {
  for (const Points& given : answer.points) {
    if (!given.points) continue;
    int& points = points_[size_t(given.trait)];
    // Must be checked before adding, while a total of 0 still marks the first points.
    if (!points) order_.push_back(given.trait);
    points += given.points;
  }
}

Trait PersonalityScore::strongest() const {
  auto fewer = [&](Trait a, Trait b) { return points_[size_t(a)] < points_[size_t(b)]; };
  // `max_element` returns the first of equal traits, which settles ties by `order_`.
  auto most = std::max_element(order_.begin(), order_.end(), fewer);
  return most == order_.end() ? Trait{} : *most;
}

int PersonalityScore::fit(int starter) const {
  const Starter& row = STARTERS[size_t(starter)];
  // The first trait counts double: 3 and 2 points give 8.
  return 2 * points_[size_t(row.first)] + points_[size_t(row.second)];
}

std::vector<int> PersonalityScore::best_starters() const {
  std::vector<int> best;
  for (int i = 0; i < STARTER_COUNT; ++i) {
    if (!best.empty() && fit(i) < fit(best.front())) continue;
    if (!best.empty() && fit(i) > fit(best.front())) best.clear();
    best.push_back(i);
  }
  return best;
}
