#pragma once

// What an upgrade is worth to a creature, in the numbers with which it plays.

#include <string>

#include "progress/upgrades.h"

// "164 → 172": now, and with one more level. Only now at the last level; nothing where there is no
// number to tell.
std::string upgrade_values(Upgrade upgrade, int species);
