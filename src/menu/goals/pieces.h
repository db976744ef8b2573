#pragma once

// What the lists of goals are made of: headings, bars with a seed that rolls, cards, rewards, and
// the medals of the types, which the profile shows too.

#include "content/goal_reward.h"
#include "content/types.h"
#include "engine/ui/control.h"
#include "kit/icons.h"

constexpr Colour GOLD_EDGE{0xf6c433};  // of what is earned

Control& ribbon(Control& in, const Icon& icon, const Caption& text);
void heading(Control& in, const Icon& icon, const Caption& text);  // a ribbon and a vine
void info_line(Control& in, const Caption& text);

// A card or a row of a list. What is earned has a golden edge.
Control& goal_box(Control& in, bool earned);

// How far one has come, from 0 to 1. The seed rolls there while `shown`, the seconds since the list
// was opened, begin to pass; at the goal it blossoms.
Control& progress_bar(Control& in, float share, const float& shown);

// Only what it pays at all.
void add_reward(Control& in, const GoalReward& reward);

struct GoalCard {
  const Icon* icon;
  std::string name, text;  // translated
  bool earned = false;
  int value = 0, goal = 1;
  GoalReward reward;
  std::string_view title = {};  // that it gives, to be translated
};
void add_goal_card(Control& in, const GoalCard& goal, const float& shown);

// Told apart by their outline. One that isn't earned is only an imprint. A tap tells how many
// creatures are still missing. While `shown` begins to pass, an earned one drops into its place,
// the first one first.
Control& type_medal(Control& in, Type type, int pixel, const float* shown = nullptr, int turn = 0);
// The same medal as a badge of the type, whether it is earned or not.
Control& type_badge(Control& in, Type type, float size);
