#pragma once

// The first page of the pause menu: the creature's stats, its moves and their damage, and its items
// and boosts.

#include "engine/ui/control.h"

struct Icon;
struct Run;

struct StatRow {
  std::string_view name;
  Caption value;
  const Icon* icon;
  bool is_name = false;  // may need two lines
};
std::vector<StatRow> stat_rows(const Run& run);

// Rebuilt for each pause. Both lists scroll.
void fill_summary(Control& page, const Run& run);
// For keys and gamepads: scrolls both lists at once.
void scroll_summary(Control& page, float by);
