#pragma once

// Generates a chunk of the land with its props.

#include "older/run/land.h"

namespace older {

constexpr float CHUNK = 640;  // world pixels along each side

// Always the same for the same seed, except for lava.
Chunk make_chunk(Land::Spot spot, int seed, bool may_have_lava);

}  // namespace older
