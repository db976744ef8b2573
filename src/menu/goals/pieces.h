#pragma once

// Widgets of the goals page: headings, progress bars, cards, rewards, and type medals, which the
// profile uses too.

#include "content/goal_reward.h"
#include "content/types.h"
#include "engine/ui/control.h"
#include "kit/icons.h"

constexpr Colour GOLD_EDGE{0xf6c433};  // border of earned goals

Control& ribbon(Control& in, const Icon& icon, const Caption& text);
void heading(Control& in, const Icon& icon, const Caption& text);  // a ribbon with a vine
void info_line(Control& in, const Caption& text);

// A card or a row of a list, with a golden border if earned.
Control& goal_box(Control& in, bool earned);

// A progress bar, from 0 to 1, with a seed that rolls to its position when the list opens, and
// blossoms at 1. `shown_t` is the time since then in seconds.
Control& progress_bar(Control& in, float share, const float& shown_t);

// Leaves out zero amounts.
void add_reward(Control& in, const GoalReward& reward);

struct GoalCard {
  const Icon* icon;
  std::string name, text;  // translated
  bool earned = false;
  int value = 0, goal = 1;
  GoalReward reward;
  std::string_view title = {};  // the title that it gives, to be translated
};
void add_goal_card(Control& in, const GoalCard& goal, const float& shown_t);

// A type medal, with a different outline for each type. One that isn't earned is only an imprint. A
// tooltip shows how many creatures are still missing. With `shown_t`, earned ones drop into place
// one after the other.
Control& type_medal(Control& in, Type type, int pixel, const float* shown_t = nullptr,
                    int turn = 0);
// The same medal as a badge of the type, whether it is earned or not.
Control& type_badge(Control& in, Type type, float size);
