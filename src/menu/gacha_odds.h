#pragma once

// Everything that a player may want to know before a pull: how often each rarity comes, what else
// can be found, and what is certain.

#include "engine/ui/control.h"

void gacha_odds(Control& in, int banner);
