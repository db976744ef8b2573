#pragma once

// The little land on which the menu shows one creature: sky, mountains, grass and a round place of
// sand, tinted by its type.

#include "engine/ui/control.h"

constexpr float MEADOW_PIXEL = 4;     // units
constexpr float MEADOW_FEET = 0.82f;  // share of its height at which one stands

Control& meadow(Control& in, std::function<Colour()> tint);
Pixels paint_meadow(int w, int h, Colour tint);
