#pragma once

// First runs with each of the creatures that one can begin with: all shall be worth one. It prints
// a line for each creature.

struct Options;

void play_starters(const Options& options);
