#pragma once

// Drops a reward on the ground, for helping a creature or opening something.

#include <span>

#include "engine/maths.h"

struct Run;

struct Reward {
  int coins = 0;  // orbs of 5
  int berries = 0, tickets = 0, items = 0;
  float levels = 0;  // experience, as a share of what the player's level needs
  int magnets_or_bombs = 0;
};
void leave_reward(Run& run, Vec2 at, const Reward& reward);

struct Lot {
  float weight;
  Reward reward;
};
const Reward& draw_lot(Run& run, std::span<const Lot> lots);
