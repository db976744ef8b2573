#pragma once

// Medals for events during runs: their goals and the player's progress. Each is earned once, in any
// mode.

#include <vector>

#include "progress/deeds.h"

// In the order in which they are shown.
enum class MedalGroup : uint8_t { explore, vorlan, events, merch, mastery };
constexpr int MEDAL_GROUPS = int(MedalGroup::mastery) + 1;
std::string_view name_of(MedalGroup group);  // to be translated

struct Medal {
  std::string_view id, title, description;  // the texts to be translated
  std::string_view picture;                 // what it is about, in assets/world
  MedalGroup group;
  Deed deed;
  int goal;
  bool each_once = false;  // only different variants count
};
constexpr int MEDAL_COUNT = 14;
extern const std::array<Medal, MEDAL_COUNT> MEDALS;

bool is_earned(const Medal& medal);
int value_of(const Medal& medal);  // the progress, at most its goal
// Counts a deed and returns the medals that it completed.
std::vector<const Medal*> earn_medals(Deed deed, const DeedDetails& details);
