#pragma once

// The gacha of the earlier revisions: random creatures for coins or a ticket, at the odds shown on
// its page.

#include <array>
#include <vector>

#include "progress/gacha.h"

namespace older {

constexpr int PULL_COST = 100, PULL10_COST = 900;                        // coins
constexpr std::array<int, RARITY_COUNT> PULL_ODDS = {40, 30, 18, 9, 3};  // %
constexpr int SHINY_ONE_IN = 32;

bool pay_coins(int coins);  // false if there are too few; then nothing is taken
bool pay_ticket();
// The results are already saved when it returns.
std::vector<PullResult> pull(int region, int count, Random& random);

}  // namespace older
