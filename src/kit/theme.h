#pragma once

// The colour of all menus, one of four that the player chooses on the profile. Its hue takes the
// place of blue; gold, red and text stay as they are.

#include "engine/maths.h"

constexpr int COLOUR_THEMES = 4;  // red, blue, green, purple

void choose_theme(int number);    // the nearest when there is none of that number
void apply_theme();               // as the save says
Colour theme_colour(int number);  // to choose it by
// For colours of menus that stand elsewhere than in `theme()`.
Colour in_theme(Colour blue);
