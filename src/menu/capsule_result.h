#pragma once

// The moves that came out of a capsule, and the discs that stand for them.

#include "content/move_id.h"
#include "content/types.h"
#include "engine/ui/control.h"
#include "progress/capsules.h"

// No type: nobody knows yet what is in it.
Control& move_disc(Control& in, Type type, float size);

void show_capsule(Control& pop_up, const std::vector<MoveId>& won, CapsuleCoin coin,
                  Callback accept);
