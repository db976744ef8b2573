#pragma once

// Paid chests. Each purchase makes the next chest more expensive, and better looking.

#include <optional>

#include "run/prompt.h"

struct Run;

int paid_cost(const Run& run);                       // coins, for the next one
std::optional<Prompt> chest_prompt(const Run& run);  // if the player stands in front of one
