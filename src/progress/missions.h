#pragma once

// The player's missions: three daily and two weekly ones. They are picked by the date and the
// creation time of the save, so that a player has the same ones on every device.
//
// A screen calls `renew_missions` and shows `saved().missions`. Buttons refer to a mission by its
// id, so that nothing wrong happens if the day has changed meanwhile.

#include <ctime>

#include "content/missions.h"
#include "progress/save.h"

// Picks new ones if the day or the week is over.
void renew_missions(int64_t now = std::time(nullptr));

bool is_complete(const MissionRecord& mission);
bool is_claimable(const MissionRecord& mission);  // complete and not claimed yet
int claimable_missions();
// Claims the reward of a mission. False if there was nothing to claim.
bool claim_mission(std::string_view id);
bool can_exchange(const MissionRecord& mission);  // only for daily ones
// Replaces a daily mission with another one, once a day. False if that isn't possible.
bool exchange_mission(std::string_view id);
