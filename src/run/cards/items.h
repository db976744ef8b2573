#pragma once

// Held item offers: the player takes the item, leaves it, or bans it for the rest of the run.

#include <vector>

#include "content/held_items.h"

struct Run;

struct FoundItems {
  std::vector<HeldItem> bag;        // shuffled order in which items are found; refilled when empty
  std::vector<HeldItem> discarded;  // banned for this run
};

bool offer_item(Run& run);
