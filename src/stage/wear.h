#pragma once

// Where feet have worn the ground: footpaths, which follow from the seed, and bare spots in grass.

#include "stage/ground.h"

// How many pixels of the ground a place lies inside of them, negative outside. Places count in
// tiles. Far off all is -75.
double path_depth(const Ground& ground, double x, double y);
double worn_depth(const Ground& ground, double x, double y);  // of both
