#pragma once

// Runs that don't begin at their beginning.

#include <memory>

#include "engine/screen.h"

struct Run;

void unlock_powers();        // for all types, before a run begins
void dress_up();             // for Halloween, likewise
void open_floor(int floor);  // of the tower, likewise
// The clock stands at `seconds`, and the creature has grown as is usual by then, or to `level`.
void go_on_from(Run& run, double seconds, int level);
// It has two moves that share a slot, and evolve and fuse with its next levels.
void begin_bonded(Run& run, uint64_t fusion);
void choose_best(Run& run);  // of the cards that lie there, if any
// Ten minutes that went well.
void live_through(Run& run);
// As many enemies, shots, pick-ups and particles as there may ever be.
void fill_to_the_caps(Run& run);
// It is played like that.
std::unique_ptr<Screen> stressed(std::unique_ptr<Run> run);
const Run* run_on(const Screen* screen);  // nothing when it plays none
