#pragma once

// Plays one run from the start to its settlement, without drawing it.

#include <cstdint>

#include "progress/settlement.h"

struct Options;

RunResult play_run(const RunSetup& setup, uint64_t seed, const Options& options);
