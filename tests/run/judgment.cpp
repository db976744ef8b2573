/*
 * Takes a run to its half hour and follows the judgment from the opening scene through the arena
 * and the fight with its boss to the way back outside. Each test starts with begin_at_half_an_hour
 * and then counts seconds from there: the arena is entered after about five, the boss has landed
 * by eight and play goes on by ten and a half. The boss is looked up through the id in the
 * judgment's state on each call, so it can be asked for only once it has come.
 */
#include "run/judgment/judgment.h"

#include <set>

#include "progress/save.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/warning.h"
#include "run/events/map_events.h"
#include "run/owed.h"
#include "run/player/damage.h"
#include "run/player/wares.h"
#include "run/powers/super_move.h"
#include "run/results/record.h"
#include "run/trial.h"
#include "run/world/pickups.h"
#include "run/world/visit.h"

class Judged : public RunTest {
 protected:
  void begin_at_half_an_hour(Mode mode = Mode::normal) {
    begin(mode);
    // 1799.9 and 0.3 seconds of play cross 1800, so the descent has only just begun when a test
    // takes over.
    run->run_time = 1799.9;
    play(0.3f);
    ASSERT_TRUE(is_descending(*run));
  }
  Judgment& judgment() { return *run->map_events->judgment; }
  Enemy* quorath() { return run->enemies->alive.get(judgment().quorath); }
  // Needs a living boss, as the pointer is used unchecked. The amount is far beyond its health, so
  // one hit ends the fight.
  void beat_quorath() { hurt_enemy(*run, *quorath(), {.amount = 1e9}); }
};

TEST_F(Judged, BeginsWhileAllElseStandsStill) {
  begin_at_half_an_hour();
  double time = run->run_time;
  Vec2 stood = player().body.at;
  play(4.7f);
  EXPECT_EQ(player().body.at, stood);
  EXPECT_FALSE(is_inside(*run));
  play(0.7f);
  ASSERT_TRUE(quorath());
  EXPECT_GT(quorath()->body.lift, 0);
  play(2.5f);
  EXPECT_EQ(quorath()->body.lift, 0);
  send("key_down C\nkey_down Z\nkey_down SPACE");  // the first one has to be watched
  EXPECT_EQ(phase(*run), Phase::cinematic);
  // The run's clock has not moved through 7.9 seconds of the scene.
  EXPECT_EQ(run->run_time, time);
  play(2.5f);
  EXPECT_EQ(phase(*run), Phase::playing);
  // This count in the save is what allows a later scene to be skipped; the next test sets it by
  // hand.
  EXPECT_EQ(saved().stats[Stat::judgments], 1);
}

TEST_F(Judged, CanBeSkippedAtAnyMomentByWhoKnowsIt) {
  // One moment before the arena is entered, two around the entry and one after the landing, as
  // skipping has to finish whatever part is still to come.
  for (float moment : {0.5f, 4.9f, 5.3f, 8.f}) {
    begin_at_half_an_hour();
    change_save().stats[Stat::judgments] = 1;
    play(moment);
    send("key_down SPACE");
    play(1.2f);
    EXPECT_EQ(phase(*run), Phase::playing) << moment;
    ASSERT_TRUE(is_inside(*run) && quorath()) << moment;
    EXPECT_EQ(quorath()->body.lift, 0) << moment;
  }
}

TEST_F(Judged, WaitsForTheArenaToOpen) {
  begin_at_half_an_hour();
  run->super_move->stage = SuperMove::active;
  // Longer than the whole scene takes otherwise. With the super move active the player still isn't
  // inside, and one second after it has ended the arena is open and play goes on.
  play(11);
  EXPECT_FALSE(is_inside(*run));
  run->super_move->stage = SuperMove::idle;
  play(1);
  EXPECT_TRUE(is_inside(*run));
  EXPECT_EQ(phase(*run), Phase::playing);
}

TEST_F(Judged, EachLegendIsTwiceAsStrongAndNobodyFalls) {
  begin_at_half_an_hour();
  play(11.5f);
  // The legend that came last, since each has twice the health of the one before. The boss is left
  // out because it would win the comparison or blur it.
  auto strongest = [&] {
    Enemy* most = nullptr;
    run->enemies->alive.each([&](Enemy& enemy) {
      if (&enemy != quorath() && (!most || enemy.health.max() > most->health.max())) most = &enemy;
    });
    return most;
  };
  const Enemy* first = strongest();
  // (3200 + 16200) * 0.35 is 6790, so the second legend should have about 13580.
  EXPECT_NEAR(first->health.max(), (3200 + 9 * 1800) * 0.35, 20);
  play(5);
  const Enemy* second = strongest();
  EXPECT_NEAR(second->health.max(), 2 * first->health.max(), 2);
  EXPECT_NEAR(second->def.damage, 2 * first->def.damage, 2);
  // The ware's effect must start from the legend's end, so a legend counts as a kill for wares
  // too.
  add_ware(*run, Ware::tailwind);
  finish_off(*run, *strongest());
  EXPECT_GT(run->wares->all[Ware::tailwind].effect_t, 0);
  // Neither reduction nor invulnerability can soften this hit, so the player is kept at 1 or more
  // by the judgment alone.
  hurt_player(*run, {.amount = 1e6, .ignores_reduction = true, .ignores_invulnerability = true});
  EXPECT_GE(player().health.hp(), 1);
  EXPECT_TRUE(can_act(*run));
}

TEST_F(Judged, StrikesInThreeWaysAndByTouch) {
  begin_at_half_an_hour();
  play(10.5f);  // no legend has come yet
  run->slots->all = {{}};
  // The damage of one attack to a player at this distance.
  auto losses = [&](float far, float seconds, float& never) {
    std::set<int> seen;
    for (int i = 0; i < int(60 * seconds); ++i) {
      // Places and health are set anew in each frame, so a loss is that of one frame and never a
      // sum. The 0 in the results comes from frames without a hit.
      quorath()->body.at = {};
      player().body.at = {far, 0};
      player().health.begin(100);
      // Both timers are held at 99 and can't run out. Passing touches_in leaves only the attacks
      // to strike, passing attacks_in only the touch.
      judgment().next_t = never = 99;
      play(1 / 60.f);
      seen.insert(int(std::lround(100 - player().health.hp())));
    }
    return seen;
  };
  EXPECT_EQ(losses(250, 40, judgment().touches_in), (std::set{0, 30, 35}));
  EXPECT_TRUE(losses(150, 15, judgment().touches_in).contains(40));
  // Marks left from the attacks would still strike while the touch is measured.
  run->warnings->all.clear();
  // It was held at 99 until now; at 0 the first touch is due at once.
  judgment().touches_in = 0;
  EXPECT_EQ(losses(20, 3, judgment().attacks_in), (std::set{0, 40}));
  player().body.at = {9999, 0};  // everything stays in the arena
  play(1 / 60.f);
  EXPECT_LT(player().body.at.x, 1200);
  player().body.at = {300, 0};
  player().health.begin(100);
  play(4);
  EXPECT_LT(player().health.hp(), 100);  // it has come
}

TEST_F(Judged, PaysOnceAndLeadsBackOutside) {
  begin_at_half_an_hour();
  Vec2 stood = player().body.at;
  play(11.5f);
  int level = player().level, coins = saved().coins, tickets = saved().tickets;
  player().health.never_heal();
  player().health.hit(90);
  beat_quorath();
  EXPECT_EQ(saved().tickets, tickets + 8);
  EXPECT_EQ(saved().coins, coins + 20000);
  run->pickups->all.clear();  // an item would ask for a choice
  // The arena stays for a while after the victory: still inside after 4 seconds, outside after 5.
  play(4);
  EXPECT_TRUE(is_inside(*run));
  play(1);
  EXPECT_FALSE(is_inside(*run));
  EXPECT_LT(distance(player().body.at, stood), 60);
  EXPECT_NEAR(player().health.hp(), 30, 0.01);
  EXPECT_EQ(player().level, level + 15);
  // Checked again after the return, since leaving must not pay a second time.
  EXPECT_EQ(saved().coins, coins + 20000);
  EXPECT_EQ(saved().stats[Stat::quorath_judgment_kills], 1);
  EXPECT_EQ(result_of(*run).judge.value_or(JudgeResult{}).time, 1);
  run->owed = {};
  play(10);
  EXPECT_FALSE(is_judged(*run));  // never again in this run
}

TEST_F(Judged, LeavesNothingOfAPartyInTheSave) {
  begin_at_half_an_hour(Mode::party);
  play(11.5f);
  int coins = saved().coins;
  beat_quorath();
  // The same victory brings 20000 coins in a normal run.
  EXPECT_EQ(saved().coins, coins);
  EXPECT_EQ(saved().stats[Stat::judgments], 0);
}
