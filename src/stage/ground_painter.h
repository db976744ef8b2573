#pragma once

// Paints the endless land as it looks at a place, in the colours of the present land.

#include "stage/ground.h"

void paint_tile(Pixels& to, int x, int y, const Ground& ground, Tile tile);
