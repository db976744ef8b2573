#pragma once

// Describes the effect of an upgrade on a creature in numbers.

#include <string>

#include "progress/upgrades.h"

// "164 → 172": now, and with one more level. Just the current value at the last level; empty if the
// upgrade has no number.
std::string upgrade_values(Upgrade upgrade, int species);
