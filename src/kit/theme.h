#pragma once

// Colour themes for the menus, chosen on the profile page. The theme's hue replaces blue; gold, red
// and text colours stay.

#include "engine/maths.h"

// Red, blue, green and purple.
void choose_theme(int number);  // clamped to the existing ones
void apply_theme();             // as the save says
// For menu colours that aren't part of `theme()`.
Colour in_theme(Colour blue);
