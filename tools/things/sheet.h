#pragma once

#include <vector>

#include "engine/pixels.h"

// All pictures side by side on meadow green, in rows of about so many pixels.
Pixels make_sheet(const std::vector<Pixels>& pictures, int width);
