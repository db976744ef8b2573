#pragma once

// A contact sheet of all painted things, for review.

#include <vector>

#include "engine/pixels.h"

Pixels enlarged(const Pixels& small, int times);

// All pictures side by side, in rows of about so many pixels.
Pixels make_sheet(const std::vector<Pixels>& pictures, int width, Rgba ground);
