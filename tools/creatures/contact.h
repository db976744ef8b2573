#pragma once

// Contact sheets, to look at many creatures at once: they stand on grass, each with its number.

#include <vector>

#include "creatures/rows.h"
#include "engine/pixels.h"

struct ContactWish {
  int clip = -1;  // shown from the front and from behind; -1: they only stand
  int scale = 3;
  bool other_form = false;
  int larger = -1;  // the size to show, a row of LARGER; -1: the usual size
};
Pixels contact_sheet(const std::vector<const Species*>& species, const ContactWish& wish);
