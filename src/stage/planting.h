#pragma once

// Fills a chunk of the land: woods, rocks, finds where there is room for them, and grass between.
// All of it follows from the seed alone, whichever way the walker came: a chunk is first planned as
// if it were alone, and where two plans crowd one another, both know who gives way.

#include <array>

#include "stage/world.h"

void plan_props(Chunk& chunk, const Ground& ground, const Finds& wanted);

// The chunk and those around it, all planned.
using Neighbours = std::array<const Chunk*, 9>;
void plant(Chunk& chunk, const Neighbours& around, const Ground& ground, Pool<Prop>& props);
