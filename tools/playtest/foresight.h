#pragma once

// Where a good player would walk: it sees how everyone moves, looks a little ahead, and takes the
// way that costs least health and leads to most.

struct Errand;
struct PlayerMove;
struct Run;

constexpr int STANDS = -1;
// Eighths of a turn. It prefers to go on as it goes.
int best_way(const Run& run, const Errand& errand, int now);
// From how many pixels a move strikes, as one learns by using it.
float strikes_from(const Run& run, const PlayerMove& move);
