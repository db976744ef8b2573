#pragma once

// Many runs one after the other, with a player who spends in between: does each hour bring
// something new, and do runs grow longer? It prints a line for each run.

struct Options;

void play_career(const Options& options);
