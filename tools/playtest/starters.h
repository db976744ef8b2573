#pragma once

// Simulates first runs with each starter creature, to compare their strength. It prints a line for
// each.

struct Options;

void play_starters(const Options& options);
