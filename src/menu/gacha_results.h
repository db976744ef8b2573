#pragma once

// What a pull gave: one creature, or ten in two rows, and what was found with them.

#include "engine/ui/control.h"
#include "progress/gacha.h"

void show_pull(Control& pop_up, const Pull& pull, Callback accept);
