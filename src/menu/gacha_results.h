#pragma once

// Shows the results of a gacha pull: one creature, or ten in two rows, and bonuses.

#include "engine/ui/control.h"
#include "progress/gacha.h"

void show_pull(Control& pop_up, const Pull& pull, Callback accept);
