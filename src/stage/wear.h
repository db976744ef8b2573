#pragma once

// Worn ground: footpaths, generated from the seed, and bare spots in grass.

#include "stage/ground.h"

// Distance inside a path in ground pixels, negative outside, and -75 when far away. Coordinates are
// in tiles.
double path_depth(const Ground& ground, double x, double y);
double worn_depth(const Ground& ground, double x, double y);  // of both
