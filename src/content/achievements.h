#pragma once

// Achievements: long-term goals. Each pays once, and some give the player a title.

#include <string_view>
#include <vector>

#include "content/goal_reward.h"
#include "content/stat.h"

struct Species;

// In the order in which they are shown.
enum class AchievementGroup : uint8_t {
  collection,
  survival,
  combat,
  types,
  rifts,
  legends,
  modes,
  others
};
constexpr int ACHIEVEMENT_GROUPS = int(AchievementGroup::others) + 1;
std::string_view name_of(AchievementGroup group);  // to be translated

struct Achievement {
  std::string_view id;  // in the save
  int tier;             // 1 to 3, of its medal
  Measure measure;
  int goal;
  GoalReward reward;
  std::string_view name, description;  // to be translated and filled: see kit/goal_texts.h
  std::string_view title = {};         // to be translated; most give none
  AchievementGroup group = {};
  Type type = Type::none;            // the type that it is about
  const Species* species = nullptr;  // the same
};

// In the order in which they are checked, announced and shown.
const std::vector<Achievement>& all_achievements();
// The legendary species of the rifts.
const std::vector<const Species*>& legends_of_rifts();
