#pragma once

// Simulates a career: many runs one after the other, with a player who spends the rewards in
// between. It prints a line for each run, to check progression and run lengths.

struct Options;

void play_career(const Options& options);
