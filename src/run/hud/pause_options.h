#pragma once

// Options in the pause menu, with the run still in view: volumes, zoom, stick, aim, effects and
// text size. Changes apply at once and are saved.

#include "engine/ui/control.h"

struct Run;

void fill_options(Control& in, Run& run);
