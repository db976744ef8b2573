/*
 * Tests the pulls: what they cost, what they guarantee, how often each rarity comes and what
 * doubles pay back. Random is seeded in each test, so the draws repeat exactly. pull() takes the
 * payment from the save and returns the results, with refunds and a possible crystal; the tests
 * compare these with the save afterwards. The rest covers progress within a banner and the step
 * from one banner to the next.
 */
#include "progress/gacha.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "content/species.h"
#include "engine/random.h"
#include "player.h"
#include "progress/collection.h"
#include "progress/super_moves.h"

using Gacha = PlayerTest;

TEST_F(Gacha, TakesWhatItCosts) {
  load_save();
  Random random(1);
  Save& save = change_save();
  save.tickets = 10;
  save.tickets10 = 1;
  save.candy = 54;
  // Each row starts from what the one before left. Ten pulls for candy cost 50, so 54 leaves 4,
  // too little for one more. Ten pulls by ten-ticket are refused once it is used, though ten
  // single tickets are there; three pulls by the same payment take three single ones. Zero and
  // negative counts are refused.
  struct {
    int n;
    Payment use;
    int tickets, tickets10, candies;  // left, or as before when it is refused
  } pulls[] = {
      {10, Payment::ten_ticket, 10, 0, 54}, {10, Payment::ten_ticket, 10, 0, 54},
      {10, Payment::candy, 10, 0, 4},       {1, Payment::candy, 10, 0, 4},
      {3, Payment::ten_ticket, 7, 0, 4},    {10, Payment::ticket, 7, 0, 4},
      {0, Payment::ticket, 7, 0, 4},        {-5, Payment::ticket, 7, 0, 4},
      {7, Payment::ticket, 0, 0, 4},
  };
  int pulled = 0;
  for (auto& p : pulls) {
    // Asked before the pull, which changes the answer by taking the payment.
    bool paid = can_pull(p.n, p.use);
    size_t results = pull(1, p.n, p.use, random).results.size();
    EXPECT_EQ(results, paid ? size_t(p.n) : 0);
    EXPECT_EQ(save.tickets, p.tickets);
    EXPECT_EQ(save.tickets10, p.tickets10);
    EXPECT_EQ(save.candy, p.candies);
    pulled += int(results);
  }
  // The refused rows add nothing: 10 + 10 + 3 + 7 makes 30.
  EXPECT_EQ(save.stats[Stat::pulls], pulled);
  EXPECT_TRUE(pull(99, 1, Payment::ticket, random).results.empty());  // a region without creatures
}

TEST_F(Gacha, KeepsItsPromises) {
  load_save();
  Random random(2);
  Save& save = change_save();
  save.tickets = save.tickets10 = 100'000;
  for (int round = 0; round < 200; ++round) {
    // After 89 pulls without a legendary one the 90th must be one, and the count starts again at
    // 0.
    save.pity[2] = 89;
    EXPECT_EQ(pull(2, 1, Payment::ticket, random).results[0].rarity, 5);
    EXPECT_EQ(save.pity[2], 0);
    // With a ten-ticket the last of the ten is the good one; with single tickets it may stand
    // anywhere among them.
    EXPECT_GE(pull(2, 10, Payment::ten_ticket, random).results.back().rarity, 4);
    auto ten = pull(2, 10, Payment::ticket, random).results;
    EXPECT_TRUE(std::any_of(ten.begin(), ten.end(), [](auto& r) { return r.rarity >= 4; }));
  }
}

TEST_F(Gacha, HelpsToCompleteABanner) {
  load_save();
  auto banner = region_pool(3);
  EXPECT_EQ(missing_chance(3), 0);
  const int all = int(banner.size()), half = all / 2;
  for (int i = 0; i < half; ++i) add_owned(banner[size_t(i)]->number);
  // Half the banner is missing, which gives half of an eighth, 0.0625. The chance is 0 both with
  // nothing owned and with everything owned.
  EXPECT_NEAR(missing_chance(3), 0.5f / 8, 0.01f);
  EXPECT_FLOAT_EQ(shiny_rate(3), 0.01f);
  BannerCount count = banner_count(3);
  EXPECT_EQ(count.owned, half);
  EXPECT_EQ(count.total, all);
  EXPECT_EQ(std::accumulate(count.of_rarity.begin(), count.of_rarity.end(), 0), all);
  // The index is the rarity less one, so 4 holds the five-star creatures, which are the legendary
  // ones.
  EXPECT_EQ(count.of_rarity[4], std::ranges::count(banner, true, &Species::legendary));
  for (const Species* species : banner)
    if (!owns(species->number)) add_owned(species->number);
  EXPECT_EQ(missing_chance(3), 0);
  EXPECT_FLOAT_EQ(shiny_rate(3), 0.05f);
  for (const Species* ghost : region_pool(0)) EXPECT_TRUE(ghost->has(Type::ghost));
}

TEST_F(Gacha, IsFairAndPaysForDoubles) {
  load_save();
  Random random(3);
  Save& save = change_save();
  // With each creature owned in its shiny form too, no result can be new, and all of them must pay
  // a refund.
  for (const Species* species : region_pool(4)) add_owned(species->number, true);
  constexpr int N = 1'000'000, REFUNDS[] = {15, 30, 60, 120, 300};
  save.tickets = N;
  int coins = save.coins;
  std::array<int, 5> drawn{};
  Pull all = pull(4, N, Payment::ticket, random);
  for (const PullResult& result : all.results) {
    ++drawn[size_t(result.rarity - 1)];
    EXPECT_FALSE(result.is_new || result.shiny);  // every one is owned in both forms
    EXPECT_EQ(result.refund, REFUNDS[result.rarity - 1]);
    coins += result.refund;
  }
  EXPECT_EQ(save.coins, coins);
  // The new save began with 600 coins, so the pull reports the refunds alone.
  EXPECT_EQ(all.coins, coins - 600);
  // Some of the pulls are the legendary ones that come after 89 others at the latest.
  const double legend = PULL_RATES[4] / 100, none_in_time = std::pow(1 - legend, PITY_PULLS - 1),
               pulls_for_one = (1 - none_in_time * (1 - legend)) / legend;
  // A legendary pull ends a cycle of pulls_for_one pulls on average. At a rate of 1%, for example,
  // that would be (1 - 0.99^90) / 0.01, about 59.5 pulls, or 1.68% of all. Cycles that go 89 pulls
  // without one, about 41%, end in a pull that is given and not drawn; the other rarities lose
  // that share, 0.41 / 59.5 or 0.7%.
  for (size_t i = 0; i < 4; ++i)
    EXPECT_NEAR(drawn[i] / double(N), PULL_RATES[i] / 100 * (1 - none_in_time / pulls_for_one),
                0.002);
  EXPECT_NEAR(drawn[4] / double(N), 1 / pulls_for_one, 0.001);
}

TEST_F(Gacha, GivesACrystalNowAndThen) {
  load_save();
  Random random(4);
  Save& save = change_save();
  save.tickets10 = 10'000;
  int crystals = 0;
  // Stops when every type has its crystal or the tickets are gone; the check after the loop tells
  // which.
  while (crystals < TYPE_COUNT && save.tickets10 > 0) {
    if (Type type = pull(5, 10, Payment::ten_ticket, random).crystal; type != Type::none) {
      EXPECT_TRUE(super_move_unlocked(type));
      ++crystals;
    }
  }
  EXPECT_EQ(crystals, TYPE_COUNT);
  for (int i = 0; i < 100; ++i) {
    EXPECT_EQ(pull(5, 10, Payment::ten_ticket, random).crystal, Type::none);
  }
}

TEST_F(Gacha, TurnsFromBannerToBanner) {
  // Banners 1 to 9 form a ring. The results fit (banner - 1 + step) modulo 9, plus 1: from 0 a
  // step back gives -2, which wraps to 7 and so leads to 8.
  EXPECT_EQ(next_banner(4, 1), 5);
  EXPECT_EQ(next_banner(9, 1), 1);
  EXPECT_EQ(next_banner(1, -1), 9);
  EXPECT_EQ(next_banner(0, 1), 1);  // Halloween stands apart
  EXPECT_EQ(next_banner(0, -1), 8);
  for (int banner = 0; banner <= 9; ++banner)
    for (int number : banner_row(banner).creatures) {
      const Species* species = find_species(number);
      EXPECT_TRUE(banner ? species->region == banner : species->has(Type::ghost)) << number;
    }
}
