#pragma once

// The small landscape behind a single creature in the menu: sky, mountains, grass and sand, tinted
// by its type.

#include "engine/ui/control.h"

constexpr float MEADOW_PIXEL = 4;     // units
constexpr float MEADOW_FEET = 0.82f;  // where a creature stands, as a share of its height

Control& meadow(Control& in, std::function<Colour()> tint);
Pixels paint_meadow(int w, int h, Colour tint);
