#pragma once

// Which boost the player must have taken before a move can evolve.

#include "content/boosts.h"
#include "content/move_id.h"

namespace older {

Boost needed_by(MoveId move);

}  // namespace older
