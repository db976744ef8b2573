#pragma once

// A held item was found: the player takes it, leaves it, or keeps it away for the rest of the run.

#include <vector>

#include "content/held_items.h"

struct Run;

struct FoundItems {
  std::vector<HeldItem> bag;        // in this order they are found; then it is filled anew
  std::vector<HeldItem> discarded;  // not wanted any more in this run
};

bool offer_item(Run& run);
