#pragma once

// Lifetime statistics: how many, how often, how long. Achievements, missions and medals compare
// them with their goals.

#include <algorithm>
#include <array>
#include <string>
#include <utility>
#include <vector>

#include "content/stat.h"
#include "progress/keep.h"

struct Stats {
  int& operator[](Stat stat) { return counts[size_t(stat)]; }
  int operator[](Stat stat) const { return counts[size_t(stat)]; }
  void raise(Stat stat, int value) { (*this)[stat] = std::max((*this)[stat], value); }

  std::array<int, STAT_COUNT> counts = [] {
    std::array<int, STAT_COUNT> fresh{};
    fresh[size_t(Stat::best_level)] = 1;
    return fresh;
  }();
  Foreign foreign = {};
};

// All that are kept, with their names, in the order of the names.
const std::vector<std::pair<std::string, Stat>>& named_stats();
