#pragma once

// Creates a run from the player's choices.

#include <cstdint>
#include <memory>

#include "engine/random.h"
#include "progress/run_setup.h"

struct Run;
struct Species;

// The seed determines all random events, except in the daily run, which has its own seed. `biome`
// is the number of a biome of the endless map.
std::unique_ptr<Run> start_run(RunSetup setup, uint64_t seed, int biome = 0);

// A substitute for a species whose sprites can't be loaded, in a browser without a network. Null if
// none is needed or available.
const Species* stand_in(const Species& wished, Random& chance);
