#pragma once

// How a run begins: who plays, under which rules, and where.

#include <cstdint>
#include <memory>

#include "engine/random.h"
#include "progress/run_setup.h"

struct Run;
struct Species;

// The seed decides all that chance decides, but for the run of the day, which has a seed of its own.
// The land is one of the 21, by number. For a mode that can't be played it throws, and names it.
std::unique_ptr<Run> start_run(RunSetup setup, uint64_t seed, int land = 0);

// Who plays in its place when a page without a network can't bring it: one of those that came
// before. Nobody when it can come, or when nobody else is here.
const Species* stand_in(const Species& wished, Random& chance);
