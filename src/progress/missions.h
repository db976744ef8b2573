#pragma once

// The player's missions: three of the day and two of the week. Both are drawn from the date and
// from when the save began, so that a player has the same ones on any device.
//
// A screen calls `renew_missions` and shows `saved().missions`. Buttons name a mission by its id:
// should the day have changed meanwhile, nothing happens that the player didn't want.

#include <ctime>

#include "content/missions.h"
#include "progress/save.h"

struct DeedDetails;

// Draws new ones where the day or the week is over.
void renew_missions(int64_t now = std::time(nullptr));

bool is_complete(const MissionRecord& mission);
bool is_claimable(const MissionRecord& mission);  // complete, and not paid yet
int claimable_missions();
// Pays a complete mission. False: there was nothing to pay.
bool claim_mission(std::string_view id);
bool can_exchange(const MissionRecord& mission);  // only one of the day
// For another one of the day, once a day. False when that can't be.
bool exchange_mission(std::string_view id);

// Only for other files in progress/.
void forget_old_missions(int64_t now = std::time(nullptr));
void advance_missions(Deed deed, const DeedDetails& details);
void recognise(MissionsBlock& missions);  // that come from a file
