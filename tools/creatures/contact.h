#pragma once

// Sheets for looking: many creatures on grass, each with its number.

#include <vector>

#include "creatures/rows.h"
#include "engine/pixels.h"

struct ContactWish {
  int clip = -1;  // also moving, from the front and from behind; -1: only standing
  int scale = 3;
  bool other_form = false;
  int larger = -1;  // a row of LARGER; -1: in their usual size
};
Pixels contact_sheet(const std::vector<const Species*>& species, const ContactWish& wish);
