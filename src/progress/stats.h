#pragma once

// Storage of the lifetime statistics. Achievements, missions and medals compare them with their
// goals.

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "content/enum_array.h"
#include "content/stat.h"
#include "progress/save_containers.h"

struct Stats : EnumArray<Stat, int, STAT_COUNT> {
  Stats() { (*this)[Stat::best_level] = 1; }
  void raise(Stat stat, int value) { (*this)[stat] = std::max((*this)[stat], value); }

  Foreign foreign = {};
};

// All saved statistics with their names, sorted by name.
const std::vector<std::pair<std::string, Stat>>& named_stats();
