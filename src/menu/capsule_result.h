#pragma once

// Widgets for the moves from a capsule, and for the discs that represent moves.

#include "content/move_id.h"
#include "content/types.h"
#include "engine/ui/control.h"

// `none` gives the disc of a move that isn't unlocked yet.
Control& move_disc(Control& in, Type type, float size);

void show_capsule(Control& pop_up, const std::vector<MoveId>& won, const std::string& colour,
                  Callback accept);
