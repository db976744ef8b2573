/*
 * Checks the course of a run as a whole: pausing, falling, reaching a goal, the start of each
 * mode, and how many effects are shown. Events are sent or damage is dealt, play() or step_run()
 * moves the run on, and phase(), the ending and the record tell what became of it. Settings are
 * changed while a run goes on and have to take effect without a new begin().
 */
#include "run/combat/orbit.h"
#include "run/effect_load.h"
#include "run/ending.h"
#include "run/modes.h"
#include "run/player/partner.h"
#include "run/player/purse.h"
#include "run/results/record.h"
#include "run/trial.h"
#include "run/world/pickups.h"
#include "stage/particles.h"

using Frame = RunTest;

TEST_F(Frame, StandsStillInAPause) {
  begin();
  // The walking key stays down through the pause, so a creature that still moved would leave its
  // place.
  send("key_down D\nkey_down P");
  play(1);
  EXPECT_EQ(run->run_time, 0);
  EXPECT_EQ(player().body.at, Vec2());
  run->paused = false;
  play(1);
  EXPECT_NEAR(run->run_time, 1, 0.01f);

  for (const char* pauses : {"back", "background", "focus_lost", "pad_down 6"}) {
    send(pauses);
    EXPECT_EQ(phase(*run), Phase::paused) << pauses;
    // Lifts the pause by hand, or the next input would find the run paused already and prove
    // nothing.
    run->paused = false;
  }
  send("covered");  // by the settings, from which one comes back to where one was
  EXPECT_EQ(phase(*run), Phase::playing);
}

TEST_F(Frame, EndsTheRunOnceWhenTheCreatureLiesStill) {
  begin();
  play(12);
  Enemy& enemy = dummy({});
  enemy.damage = 1000;
  // It stands on the player and has nothing left of its appearance, so it can strike in the very
  // next frame. The coin lies there too, so the fall and the pickup compete within that frame.
  enemy.appear_t = 0;
  drop(*run, PickupKind::coin, player().body.at);
  play(1 / 60.f);
  EXPECT_EQ(phase(*run), Phase::ended);
  EXPECT_EQ(run->purse->coins, 0);  // who falls collects nothing more
  play(1);
  // One second of play moves the ending on by only 0.3.
  EXPECT_NEAR(run->ending->death_t, 0.3f, 0.02f);  // all is slow at first
  play(3);
  EXPECT_TRUE(is_summary_due(*run));
  send("quit");
  EXPECT_EQ(saved().stats[Stat::runs], 1);
  EXPECT_TRUE(run->record->summary->run.dead);
  // The time of the fall; the seconds after it don't count.
  EXPECT_EQ(run->record->summary->time, 12);
}

TEST_F(Frame, LetsNothingWalkOrCircleAroundAFallenCreature) {
  begin();
  run->slots->all = {{&new_move(*run, "fire-orbit")}};
  Enemy& enemy = dummy({300, 0});
  play(0.1f);
  EXPECT_EQ(run->orbit->satellites.alive(), 3);
  // Set by hand, so that it takes the fall to change it to standing.
  keep_doing(enemy.body, Clip::walk);
  hurt_player(*run, {1000});
  play(0.1f);
  EXPECT_EQ(enemy.body.clip, Clip::idle);
  EXPECT_EQ(run->orbit->satellites.alive(), 0);
}

TEST_F(Frame, EndsAtAGoalWithoutAFaint) {
  begin(Mode::coop);
  hurt_player(*run, {1000});
  // The goal comes after a deadly blow and still decides: the creature is neither down nor
  // recorded as dead, and the summary is due at once, without the slow ending of a fall.
  end_run(*run, {"¡TIEMPO!"});
  play(0.1f);
  EXPECT_TRUE(is_summary_due(*run));
  EXPECT_FALSE(is_down(*run));
  EXPECT_FALSE(run->record->summary->run.dead);
}

TEST_F(Frame, BeginsEveryMode) {
  for (int i = 0; i < MODE_COUNT; ++i) {
    begin(Mode(i));
    EXPECT_EQ(phase(*run), Phase::playing) << id_of(Mode(i));
  }
}

TEST_F(Frame, ShowsFewerEffectsWhereTheyComeTooSlowly) {
  begin();
  auto play_slowly = [&](float seconds) {
    // 30 frames a second, which counts as too slow.
    for (float t = 0; t < seconds; t += 1 / 30.f) step_run(*run, 1 / 30.f);
  };
  play_slowly(4.9f);
  EXPECT_EQ(shown_effects(*run), 1) << "much is still being loaded";
  play_slowly(2.6f);
  EXPECT_LT(shown_effects(*run), 0.6f);
  play(10);  // at full speed most of them come back
  // They return only up to 0.6, which is 120 of 200. A fixed quality of 1 shows them all again
  // regardless, and with 0 the speed decides once more, down to 20.
  EXPECT_FLOAT_EQ(shown_effects(*run), 0.6f);
  EXPECT_EQ(most_effects(*run), 120);
  change_save().settings.quality = 1;
  EXPECT_EQ(shown_effects(*run), 1);
  change_save().settings.quality = 0;
  play_slowly(6.5f);
  EXPECT_EQ(most_effects(*run), 20);
}

TEST_F(Frame, NeverShowsMoreEffectsThanTheSettingsAllow) {
  const struct {
    int quality, performance, most;
  } ROWS[] = {{0, 0, 200}, {1, 0, 200}, {2, 0, 60}, {3, 0, 20}, {1, 1, 60}, {1, 2, 24}};
  begin();
  for (const auto& row : ROWS) {
    change_save().settings.quality = row.quality;
    change_save().settings.performance = row.performance;
    // More than the highest limit of 200, so that each row reaches its own.
    for (int i = 0; i < 300; ++i) run->particles->beam({}, 0, 50, 5, Colour(), 9);
    play(0.02f);
    EXPECT_EQ(run->particles->effects(), row.most) << row.quality << row.performance;
  }
}
