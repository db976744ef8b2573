#pragma once

// What lies and stands on a piece of the land: the same each time that it is made.

#include "older/run/land.h"

namespace older {

constexpr float PIECE = 640;  // world pixels along each side

// Lava lies only far from where the run began, and only late in it.
Piece make_piece(Land::Spot spot, int seed, bool may_have_lava);

}  // namespace older
