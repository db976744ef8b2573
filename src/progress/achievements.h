#pragma once

// Which achievements and crystal missions the player has reached. Each pays once, is announced
// once, and stays.

#include <string_view>
#include <vector>

#include "content/achievements.h"
#include "content/crystal_missions.h"

// Pays whatever has been reached since the last time, and announces it. Runs do it by themselves;
// the menu calls it when it shows its main screen or the goals, after what was won there.
void check_achievements();

bool is_earned(const Achievement& achievement);
int value_of(const Achievement& achievement);   // to be compared with its goal
std::vector<std::string_view> earned_titles();  // to be translated

bool is_done(const CrystalMission& mission);  // or its crystal was found otherwise
int value_of(const CrystalMission& mission);

void grant(const GoalReward& reward);
