#pragma once

// Creatures by chance, for coins or a ticket: at the odds that the page prints, and nothing else.

#include <array>
#include <vector>

#include "progress/gacha.h"

namespace older {

constexpr int PULL_COST = 100, PULL10_COST = 900;                        // coins
constexpr std::array<int, RARITY_COUNT> PULL_ODDS = {40, 30, 18, 9, 3};  // %
constexpr int SHINY_ONE_IN = 32;

bool pay_coins(int coins);  // false: there are fewer, and nothing was taken
bool pay_ticket();
// What was paid for is in the save when this returns.
std::vector<PullResult> pull(int region, int count, Random& random);

}  // namespace older
