#pragma once

// Paints what grows and lies on the ground, in the colours of its biome: trees, rocks, grass.

#include "stage/palette.h"

constexpr int TREE_LOOKS = 5, OLD_TREE = 3;  // which is by far the largest
constexpr int ROCK_LOOKS = 6, BRAMBLE_LOOKS = 2;
constexpr int GRASS_LOOKS = 2;  // the second one leans aside

// Around all that is painted, one pixel wide.
void outline(Pixels& picture, Rgba colour);

Pixels paint_tree(const BiomePalette& colours, TreeStyle style, int look);
Pixels paint_rock(const BiomePalette& colours, int look);
Pixels paint_bramble(const BiomePalette& colours, int look);
Pixels paint_thicket(const BiomePalette& colours, Thicket thicket, int look);
