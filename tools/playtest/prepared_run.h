#pragma once

// Prepares runs that start in the middle, for screenshots and trials.

#include <memory>

#include "engine/screen.h"

struct Run;

void unlock_powers();        // for all types, before a run begins
void dress_up();             // for Halloween, likewise
void open_floor(int floor);  // of the tower, likewise
// Sets the clock to `seconds`, with a creature of the usual level for that time, or of `level`.
void go_on_from(Run& run, double seconds, int level);
// Gives the player two bonded moves that evolve and fuse with the next levels.
void begin_bonded(Run& run, uint64_t fusion);
void choose_best(Run& run);  // of the cards that are open, if any
// A run after ten successful minutes.
void live_through(Run& run);
// Fills the run with the maximum number of enemies, projectiles, pickups and particles.
void fill_to_the_caps(Run& run);
// It is played like that.
std::unique_ptr<Screen> stressed(std::unique_ptr<Run> run);
const Run* run_on(const Screen* screen);  // nothing when it plays none
