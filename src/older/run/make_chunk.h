#pragma once

// Generates a chunk of the world with its props.

#include "older/run/world.h"

namespace older {

constexpr float CHUNK_SIDE = 640;  // world pixels

// Always the same for the same seed, except for lava.
Chunk make_chunk(World::Spot spot, int seed, bool may_have_lava);

}  // namespace older
