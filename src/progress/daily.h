#pragma once

// The daily challenge: the same creature and the same modifier for everyone who plays that day.

#include <cstdint>
#include <ctime>

#include "content/modifiers.h"

// The day as 20261225. It begins at four in the morning, Universal Time.
int daily_seed(int64_t now = std::time(nullptr));
int daily_species(int seed);  // species
Modifier daily_mod(int seed);
