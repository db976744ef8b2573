#pragma once

// Simulates a career: many runs one after the other, with a player who spends the rewards in
// between. It prints a line for each run, what was new in each hour, and what earned the most.

struct Options;

void play_career(const Options& options);
