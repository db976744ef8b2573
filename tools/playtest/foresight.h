#pragma once

// The bot's movement: it simulates the next moments for each direction, and picks the one with the
// least damage and the most gain.

struct Errand;
struct PlayerMove;
struct Run;

constexpr int STANDS = -1;
// The best direction in eighths of a turn. The current one gets a small bonus.
int best_way(const Run& run, const Errand& errand, int now);
// The distance in pixels from which a move hits.
float strikes_from(const Run& run, const PlayerMove& move);
