#pragma once

// Daily and weekly missions: what each asks for and pays.

#include <array>
#include <optional>
#include <span>
#include <string_view>

#include "content/deed.h"
#include "content/goal_reward.h"
#include "content/modes.h"

// What a deed adds to a mission. Values of a run, such as its minutes, count for the best run only;
// coins add up.
enum class MissionValue : uint8_t { one, coins, minutes, level, bosses, rifts, floors };
constexpr bool adds_up(MissionValue value) {
  return value <= MissionValue::coins;
}

struct Mission {
  struct Terms {
    MissionValue value = MissionValue::one;
    std::optional<Mode> mode = {};  // only counts in this mode
    int modifiers = 0;              // … and with this many modifiers
    bool of_type = false;           // … and for creatures of a type that is drawn as well
  };
  std::string_view id;       // in the save
  Deed deed;                 // the deed that counts
  std::array<int, 3> goals;  // one of them is picked at random; 0 marks unused ones
  Terms terms;
  GoalReward reward;
  std::string_view text;      // to be translated and filled: see kit/goal_texts.h
  std::string_view one = {};  // the same, for the goal 1
};
std::span<const Mission> daily_missions();
std::span<const Mission> weekly_missions();
const Mission* find_mission(std::string_view id);  // of both; nullptr when there is none
