#pragma once

// Sheets for looking: many creatures side by side on grass.

#include <vector>

#include "creatures/rows.h"
#include "engine/pixels.h"

struct ContactWish {
  int direction = 1;  // -1: all
  int clip = -1;      // -1: the first frame at rest
  int scale = 3;
  bool other_form = false;
};
Pixels contact_sheet(const std::vector<Species>& species, const ContactWish& wish);
