#pragma once

// How the run goes so far, on the first page of the pause: the creature with all that it is worth,
// its moves and what they have done, and what it has gained on the way.

#include "engine/ui/control.h"

struct Icon;
struct Run;

struct StatRow {
  std::string_view name;
  Caption value;
  const Icon* icon;
};
std::vector<StatRow> stat_rows(const Run& run);

// Made anew for each pause. Both lists scroll.
void fill_summary(Control& page, const Run& run);
// For keys and pads: both lists at once.
void scroll_summary(Control& page, float by);
