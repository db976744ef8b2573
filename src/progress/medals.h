#pragma once

// The medal table: what each medal asks for. Each is earned once, in any mode.

#include "progress/deeds.h"

enum class MedalGroup : uint8_t { explore, vorlan, events, merch, mastery };

struct Medal {
  std::string_view id, title, description;  // the texts to be translated
  MedalGroup group;
  Deed deed;
  int goal;
  bool each_once = false;  // only different variants count
};
constexpr int medal_count = 14;
extern const std::array<Medal, medal_count> medals;
