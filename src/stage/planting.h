#pragma once

// Generates the props of a chunk: woods, rocks, chests and altars where there is room, and grass
// between. The result depends only on the seed, not on the way the player came: each chunk is first
// planned on its own, and conflicts with its neighbours are resolved the same way from both sides.

#include <array>

#include "stage/world.h"

void plan_props(Chunk& chunk, const Ground& ground, const Finds& wanted);

// The chunk and those around it, all planned.
using Neighbours = std::array<const Chunk*, 9>;
void plant(Chunk& chunk, const Neighbours& around, const Ground& ground, Pool<Prop>& props);
