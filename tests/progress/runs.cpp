/*
 * Checks the seed, modifier and creature of a day, the settling of a finished run into coins,
 * statistics and the list of best runs, and the settling of a run read from a file. The fixture
 * loads no save, so tests that need one call load_save themselves.
 */
#include <set>

#include "content/roles.h"
#include "content/species.h"
#include "player.h"
#include "progress/daily.h"

using Runs = PlayerTest;

TEST_F(Runs, TheDayBeginsAtFour) {
  constexpr int64_t SECOND_OF_MARCH = 1772409600;  // 2026, midnight
  EXPECT_EQ(daily_seed(SECOND_OF_MARCH + 4 * 3600 - 1), 20260301);
  EXPECT_EQ(daily_seed(SECOND_OF_MARCH + 4 * 3600), 20260302);
  EXPECT_EQ(daily_mod(20261225), Modifier::slow);
  EXPECT_EQ(daily_mod(20260101), Modifier::plague);
}

TEST_F(Runs, OfADayHaveACreatureThatIsNotLegendary) {
  std::set<int> drawn;
  for (int day = 20260101; day <= 20260131; ++day) {
    drawn.insert(daily_species(day));
    EXPECT_FALSE(find_species(daily_species(day))->legendary) << day;
  }
  // The draw may repeat within the 31 days of January, but must vary.
  EXPECT_GT(drawn.size(), 25u);
}

TEST_F(Runs, AreSettled) {
  load_save();
  int species = roles().default_species;
  change_save().upgrades[species][Upgrade::coins] = 2;
  change_save().settings.fps_shown = true;
  RunResult result{.setup = {.species = species},
                   .time = 605.9,
                   .kills = 523,
                   .level = 12,
                   .coins = 100,
                   .tickets = 2,
                   .gold_capsule_coins = 1,
                   .coin_factor = 1.25,
                   .items = {HeldItem::bigorb}};
  RunSummary summary = settle_run(result);
  // 116 picked, 100 for the time and 52 for the kills (523 / 10) make 268, and the factor 1.25
  // turns them into 335.
  EXPECT_EQ(summary.coins, 335);
  EXPECT_EQ(summary.picked_coins, 116);
  EXPECT_EQ(summary.time_coins, 100);
  EXPECT_EQ(summary.kill_coins, 52);
  EXPECT_FALSE(summary.record);  // the first run has nothing to beat
  EXPECT_EQ(summary.run.items, result.items);
  constexpr int EARNED_COINS = 700, EARNED_TICKETS = 4;  // for the first ten minutes
  EXPECT_EQ(saved().coins, 600 + 335 + EARNED_COINS);
  EXPECT_EQ(saved().tickets, 12 + EARNED_TICKETS);
  EXPECT_EQ(saved().gold_capsule_coins, 1);
  EXPECT_EQ(saved().stats[Stat::total_time], 605);

  // The same whole seconds again are no record; one second more is.
  EXPECT_FALSE(settle_run({.time = 605}).record);
  EXPECT_TRUE(settle_run({.time = 606, .judge = JudgeResult{.time = 40}}).record);
  EXPECT_EQ(saved().top[0].judge, 40);
  // These last 0 to 11 seconds. Below 606 and twice 605 there is room for seven of them, 11 down
  // to 5.
  for (int i = 0; i < 12; ++i) settle_run({.time = float(i)});
  EXPECT_EQ(saved().top.size(), 10u);
  EXPECT_EQ(saved().top[0].time, 606);
  EXPECT_EQ(saved().top[9].time, 5);
  EXPECT_EQ(saved().top[9].species, species);
}

TEST_F(Runs, ThatComeFromAFileMayClaimAnything) {
  std::string mods = R"("fast")";
  // The list has 81 entries, yet only one modifier counts: repeated "fast" is a single one and
  // "fog" is none. Numbers of 1e300 exceed the range of int and must end high instead of wrapping
  // round.
  for (int i = 0; i < 40; ++i) mods += R"(,"fast","fog")";
  std::string run = R"({"time":1e300,"coins":1e300,"mul":1e300,"kills":1e300,"tickets":1e300,)"
                    R"("setup":{"dex":1e300,"mods":[)" +
                    mods + "]}}";
  write_file(folder + "save.json", R"({"owned":{},"coins":1e300,"run":)" + run + "}");
  load_save();
  settle_stored_run();
  EXPECT_FALSE(saved().run);
  EXPECT_GE(saved().coins, 2'000'000'000);
  EXPECT_GT(saved().stats[best_with(Modifier::fast)], 0);
  EXPECT_GT(saved().stats[best_with_modifiers(1)], 0);
  EXPECT_EQ(saved().stats[best_with_modifiers(2)], 0);
}
