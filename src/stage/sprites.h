#pragma once

// Paints what grows and lies on the ground, in the colours of its land: trees, rocks, grass.

#include "stage/palette.h"

constexpr int TREE_LOOKS = 5, ROCK_LOOKS = 4, GRASS_LOOKS = 2;  // the second grass leans aside

// Around all that is painted, one pixel wide.
void outline(Pixels& picture, Rgba colour);

Pixels paint_tree(const BiomePalette& colours, TreeStyle style, int look);
Pixels paint_rock(const BiomePalette& colours, int look);  // from small to large
Pixels paint_thicket(const BiomePalette& colours, Thicket thicket, int look);
