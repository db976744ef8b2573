#pragma once

// The board with lifetime statistics.

#include "engine/ui/control.h"

Control& statistics_board(Control& in);
