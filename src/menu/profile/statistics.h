#pragma once

// The board with what the player has done in all runs together.

#include "engine/ui/control.h"

Control& statistics_board(Control& in);
