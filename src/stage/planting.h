#pragma once

// Fills a chunk of the land: woods, rocks, finds where there is room for them, and grass between.

#include "stage/world.h"

void plant(World& world, Chunk& chunk);
