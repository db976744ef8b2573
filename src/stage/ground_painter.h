#pragma once

// Paints ground tiles in the colours of a biome.

#include "stage/ground.h"

void paint_tile(Pixels& to, int x, int y, const Ground& ground, Tile tile);
