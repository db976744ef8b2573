#pragma once

// What a reached goal pays.

struct GoalReward {
  int coins = 0;
  int tickets = 0, tickets10 = 0;  // for one pull and for ten
};
