#pragma once

// All painted things side by side, to be looked at.

#include <vector>

#include "engine/pixels.h"

Pixels enlarged(const Pixels& small, int times);

// All pictures side by side, in rows of about so many pixels.
Pixels make_sheet(const std::vector<Pixels>& pictures, int width, Rgba ground);
