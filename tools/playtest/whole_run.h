#pragma once

// One run from its start until it is settled, drawn by nobody.

#include <cstdint>

#include "progress/settlement.h"

struct Options;

RunResult play_run(const RunSetup& setup, uint64_t seed, const Options& options);
