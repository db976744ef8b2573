#pragma once

// The tabs of the goals page. All but the missions are filled here. `shown_t` is the time in
// seconds since the tab was opened.

#include "content/achievements.h"
#include "engine/ui/control.h"

enum class GoalsTab : uint8_t { missions, achievements, medals, crystals, records };
constexpr int GOALS_TAB_COUNT = int(GoalsTab::records) + 1;

// One group of achievements; `choose` switches to another one.
void fill_achievements(Control& in, AchievementGroup group, const float& shown_t,
                       const std::function<void(AchievementGroup)>& choose);
void fill_medals(Control& in, const float& shown_t);
void fill_crystals(Control& in, const float& shown_t);
void fill_records(Control& in);
