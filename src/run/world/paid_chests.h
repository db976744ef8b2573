#pragma once

// Some chests are for sale. Each one that is bought makes the next one dearer, and finer to look
// at.

#include <optional>

#include "run/hud/prompt.h"

struct Run;

int paid_cost(const Run& run);                         // coins, for the next one
std::optional<Prompt> offer_of_chest(const Run& run);  // when the player stands before one
