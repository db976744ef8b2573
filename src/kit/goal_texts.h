#pragma once

// What achievements, missions and their notices say, in the player's language.

#include "engine/format.h"
#include "progress/handover.h"

Filled name_of(const Achievement& achievement);
Filled description_of(const Achievement& achievement);
Filled text_of(const MissionRecord& mission);  // "Derrota a 300 Vorlan"

struct GoalNotice {
  Filled text, sub;  // the second line may be empty
  int tier;          // of its medal, 1 to 3
};
GoalNotice notice_of(const Announcement& announcement);
