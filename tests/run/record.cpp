#include "run/record.h"

#include "run/trial.h"

using RecordOfRun = RunTest;

TEST_F(RecordOfRun, PaysMoreForHarderRuns) {
  struct Case {
    Mode mode;
    int mods;
    HeldItem item;
    double factor;
  };
  const Case cases[] = {{Mode::normal, 0, HeldItem::none, 1},
                        {Mode::normal, 2, HeldItem::none, 1.5},
                        {Mode::daily, 2, HeldItem::none, 1.25},
                        {Mode::type, 0, HeldItem::goldmedallion, 2},
                        {Mode::coop, 1, HeldItem::none, 1}};
  for (const Case& c : cases) {
    begin(c.mode);
    run->mods.assign(size_t(c.mods), Modifier::fast);
    run->build->items[0] = c.item;
    EXPECT_NEAR(coin_factor(*run), c.factor, 1e-6);
  }
}

TEST_F(RecordOfRun, GoesIntoTheStatisticsOfItsMode) {
  handover().run_mods = {Modifier::frail, Modifier::slow};
  handover().run_type = Type::water;
  begin(Mode::type);
  EXPECT_EQ(player().health.max(), 100);
  run->run_time = 600;
  finish_run(*run);
  finish_run(*run);
  const Stats& stats = saved().stats;
  EXPECT_EQ(stats[Stat::typeRuns], 1);
  EXPECT_EQ(stats[Stat::typeBestMin], 10);
  EXPECT_EQ(stats[mn(2)], 10);
  EXPECT_EQ(stats[mn(3)], 0);
  EXPECT_EQ(stats[mb(Modifier::slow)], 10);
  EXPECT_TRUE(saved().type_done[Type::water]);
}

TEST_F(RecordOfRun, KeepsTheBestOfTheDay) {
  for (float seconds : {30.f, 20.f}) {
    begin(Mode::daily);
    run->run_time = seconds;
    finish_run(*run);
  }
  EXPECT_EQ(saved().daily.best, 30);
  EXPECT_EQ(saved().daily.date, handover().run_seed);
  EXPECT_EQ(saved().stats[Stat::dailyPlays], 2);
}

TEST_F(RecordOfRun, OfAPartyLeavesNothing) {
  handover().run_mods = {Modifier::frail};
  begin(Mode::party);
  EXPECT_TRUE(run->mods.empty());
  int coins = saved().coins;
  run->run_time = 600;
  send("wheel 1");
  finish_run(*run);
  EXPECT_EQ(saved().coins, coins);
  EXPECT_EQ(saved().stats[Stat::runs], 0);
  EXPECT_EQ(saved().settings.fov, 165);
  EXPECT_FALSE(handover().last_run);
}
