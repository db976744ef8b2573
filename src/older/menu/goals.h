#pragma once

// Missions and achievements of the earlier revisions. Each pays once.

#include <span>
#include <string_view>

#include "content/stat.h"

namespace older {

struct Goal {
  std::string_view id, text;  // the id as the save keeps it
  int (*reached)();           // current progress
  int target, coins, tickets;
};
std::span<const Goal> missions();
std::span<const Goal> achievements();

bool is_claimed(const Goal& goal);
bool claim(const Goal& goal);  // false if it isn't reached or was already claimed

}  // namespace older
