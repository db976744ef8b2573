#pragma once

// Tracks achievements and crystal missions. Each is rewarded and announced once, and is never lost.

#include <string_view>
#include <vector>

#include "content/achievements.h"
#include "content/crystal_missions.h"

// Rewards and announces everything reached since the last call. Runs call it automatically, the
// menu when it shows the main page or the goals.
void check_achievements();

bool is_earned(const Achievement& achievement);
int value_of(const Achievement& achievement);   // the progress towards its goal
std::vector<std::string_view> earned_titles();  // to be translated

bool is_done(const CrystalMission& mission);  // also true if its crystal was found in another way
int value_of(const CrystalMission& mission);

void grant(const GoalReward& reward);
