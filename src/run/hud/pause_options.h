#pragma once

// What can be changed in the pause with the run still in sight: volumes, view, stick, aim, effects
// and letters. Each change is kept and holds at once.

#include "engine/ui/control.h"

struct Run;

void fill_options(Control& in, Run& run);
