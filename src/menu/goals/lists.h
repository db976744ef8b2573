#pragma once

// What the tabs of the goals list, but for the missions. `shown` counts the seconds since the tab
// was opened.

#include "content/achievements.h"
#include "engine/ui/control.h"

// One group of achievements; `choose` opens another one.
void fill_achievements(Control& in, AchievementGroup group, const float& shown,
                       const std::function<void(AchievementGroup)>& choose);
void fill_medals(Control& in, const float& shown);
void fill_crystals(Control& in, const float& shown);
void fill_records(Control& in);
