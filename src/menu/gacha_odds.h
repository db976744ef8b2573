#pragma once

// The pop-up with the odds of a gacha banner: the chance of each rarity, bonuses and guarantees.

#include "engine/ui/control.h"

void gacha_odds(Control& in, int banner);
