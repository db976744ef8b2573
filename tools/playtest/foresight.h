#pragma once

// The bot's movement: it simulates the next moments for each direction, and picks the one with the
// least damage and the most gain.

class Random;
struct Errand;
struct PlayerMove;
struct Run;

constexpr int STAND_STILL = -1;
// The best direction in eighths of a turn. The current one gets a small bonus. Each can look better
// than it is by up to `error` points; a lost life is worth 90.
int best_way(const Run& run, const Errand& errand, int current, float error, Random& random);
// The distance in pixels from which a move hits.
float strikes_from(const Run& run, const PlayerMove& move);
