/*
 * Checks what a run leaves behind in the save: its coin factor, the statistics of its mode, the
 * best of the day, and what remains when the game is killed in the middle. The tests start a run
 * with begin, set fields such as run_time by hand instead of playing them out, and close it with
 * finish_run. Where the game is killed, finish_save, load_save and settle_stored_run take that
 * place, so that the result has to come from the stored run. Most results are then read through
 * saved().
 */
#include "run/results/record.h"

#include "progress/handover.h"
#include "run/cards/cards.h"
#include "run/owed.h"
#include "run/player/purse.h"
#include "run/results/tally.h"
#include "run/trial.h"

using RecordOfRun = RunTest;

TEST_F(RecordOfRun, PaysMoreForHarderRuns) {
  struct Case {
    Mode mode;
    int mods;
    HeldItem item;
    double factor;
  };
  // Two modifiers lift the normal factor from 1 to 1.5, while the coop case has one and must stay
  // at 1.
  const Case cases[] = {{Mode::normal, 0, HeldItem::none, 1},
                        {Mode::normal, 2, HeldItem::none, 1.5},
                        {Mode::daily, 0, HeldItem::none, 1.25},
                        {Mode::type, 0, HeldItem::goldmedallion, 2},
                        {Mode::coop, 1, HeldItem::none, 1}};
  for (const Case& c : cases) {
    begin(c.mode);
    for (int i = 0; i < c.mods; ++i) run->setup.modifiers.add(Modifier(i));
    run->build->items[0] = c.item;
    EXPECT_NEAR(coin_factor(*run), c.factor, 1e-6);
  }
}

TEST_F(RecordOfRun, GoesIntoTheStatisticsOfItsMode) {
  setup.modifiers = {Modifier::frail, Modifier::slow};
  setup.type = Type::water;
  begin(Mode::type);
  EXPECT_EQ(player().health.max(), 100);
  run->run_time = 600;
  finish_run(*run);
  // Finishing a second time must add nothing: type_runs is still expected to be 1.
  finish_run(*run);
  const Stats& stats = saved().stats;
  EXPECT_EQ(stats[Stat::type_runs], 1);
  EXPECT_EQ(stats[Stat::type_best_minutes], 10);
  EXPECT_EQ(stats[best_with_modifiers(2)], 10);
  // The run had two modifiers, so its 600 seconds count as 10 minutes for two and leave the entry
  // for three at 0.
  EXPECT_EQ(stats[best_with_modifiers(3)], 0);
  EXPECT_EQ(stats[best_with(Modifier::slow)], 10);
  EXPECT_TRUE(saved().type_done[Type::water]);
}

TEST_F(RecordOfRun, KeepsTheBestOfTheDay) {
  for (float seconds : {30.f, 20.f}) {
    begin(Mode::daily);
    run->run_time = seconds;
    finish_run(*run);
  }
  // The later run of 20 seconds must not replace the 30, though both are counted in daily_runs.
  EXPECT_EQ(saved().daily.best, 30);
  EXPECT_EQ(saved().daily.date, run->setup.day);
  EXPECT_EQ(saved().stats[Stat::daily_runs], 2);
}

TEST_F(RecordOfRun, OfAPartyWinsNothing) {
  setup.modifiers = {Modifier::frail};
  begin(Mode::party);
  // The modifier put into setup before begin must be gone from a party's run.
  EXPECT_TRUE(run->setup.modifiers.empty());
  int coins = saved().coins;
  run->run_time = 600;
  send("wheel 1");
  finish_run(*run);
  EXPECT_EQ(saved().coins, coins);
  EXPECT_EQ(saved().stats[Stat::runs], 0);
  EXPECT_NE(saved().settings.camera_zoom, 165);  // what the player likes is kept
  EXPECT_EQ(run->record->summary->coins, 0);
}

TEST_F(RecordOfRun, IsKnownSinceTheLastCardsWhenTheGameIsKilled) {
  begin(Mode::normal);
  run->run_time = 120;
  // The owed level opens cards on the next step. Opening them has to store the run, as finish_run
  // is never called here.
  owe(*run, Choice::level);
  step_run(*run, 0.02f);
  ASSERT_FALSE(run->cards->offer.cards.empty());
  finish_save();
  load_save();
  settle_stored_run();
  EXPECT_EQ(saved().stats[Stat::total_time], 120);
}

TEST_F(RecordOfRun, IsAtMostHalfAMinuteOldWhenTheGameIsKilled) {
  begin(Mode::normal);
  play(STORE_INTERVAL - 1);
  EXPECT_FALSE(saved().run);
  play(2 * STORE_INTERVAL);
  ASSERT_TRUE(saved().run);
  EXPECT_GT(saved().run->time, run->run_time - double(STORE_INTERVAL));
  begin(Mode::party);
  // The normal run left its stored copy in the save. It is removed first, so that the last check
  // tells whether the party stored one of its own.
  change_save_later().run.reset();
  play(STORE_INTERVAL + 1);
  send("quit");
  EXPECT_FALSE(saved().run);
}

// The system ends games that are in the background, and says nothing.
TEST_F(RecordOfRun, IsCountedOnceWhetherThePlayerComesBackOrNot) {
  int runs = 0;
  for (std::string way : {"background\nforeground", "background", "quit"}) {
    SCOPED_TRACE(way);
    const bool comes_back = way.ends_with("foreground");
    begin(Mode::type);
    run->run_time = 700;
    run->tally->of("fire-bolt") = {5e12, 3};
    run->build->items[1] = HeldItem::mendberry;
    run->purse->tickets = 1;
    RunResult result = result_of(*run);
    send(way);
    if (comes_back) {
      finish_run(*run);
    } else {
      finish_save();
      load_save();
      settle_stored_run();
    }
    // Saves, loads and settles once more, which must not count the run twice: the total is 700
    // after the first way, 1400 after the second and 2100 after the third.
    finish_save();
    load_save();
    settle_stored_run();
    EXPECT_EQ(saved().stats[Stat::type_runs], ++runs);
    EXPECT_EQ(saved().stats[Stat::total_time], 700 * runs);
    // A run finished in play shows its summary in its own record, a settled one is handed over as
    // last_run. Both must agree with the result taken before the game was sent away.
    const RunResult& shown = (comes_back ? run->record->summary : handover().last_run)->run;
    EXPECT_FALSE(shown.dead);
    EXPECT_EQ(shown.setup.type, result.setup.type);
    EXPECT_EQ(shown.items, result.items);
    EXPECT_EQ(shown.tickets, 1);
    EXPECT_EQ(shown.moves[0].damage, 5e12);
    EXPECT_EQ(shown.coin_note, result.coin_note);
  }
}
