#pragma once

// What lies and stands on a chunk of the land.

#include "older/run/land.h"

namespace older {

constexpr float CHUNK = 640;  // world pixels along each side

// Always the same for the same seed, but for the lava.
Chunk make_chunk(Land::Spot spot, int seed, bool may_have_lava);

}  // namespace older
