/*
 * Checks visits to places apart from the main world: going in, what stays behind, the ways out,
 * and what the player finds on returning. A test calls enter or go_in, lets one frame pass for the
 * change to happen, acts inside, and then leaves, wins, loses or faints. Leaving also takes effect
 * in a later frame. After the return the clock of the run stands still for a while, so tests that
 * need normal play have to wait longer.
 */
#include "run/world/visit.h"

#include "progress/collection.h"
#include "run/combat/ally.h"
#include "run/combat/later.h"
#include "run/owed.h"
#include "run/player/partner.h"
#include "run/player/purse.h"
#include "run/player/team.h"
#include "run/powers/super_move.h"
#include "run/trial.h"
#include "run/world/finds.h"
#include "run/world/pickups.h"
#include "run/world/terrain.h"
#include "stage/cave.h"
#include "stage/world.h"

class Visits : public RunTest {
 protected:
  static constexpr Vec2 DOOR{0, 144};
  static constexpr float FRAME = 1 / 60.f;

  void go_in(const Interior& into = PLAIN) {
    // enter() hands the new world over, but the player is inside only after the next frame.
    enter(*run, into, std::make_unique<World>(Arena("normal", 1)), DOOR);
    play(FRAME);
    ASSERT_TRUE(is_inside(*run));
  }
  void faint() {
    // Ends the protection left by an earlier hit, so that a second faint() right after the first
    // still strikes.
    player().invuln = 0;
    hurt_player(*run, {1e6f});
  }
  static constexpr Interior PLAIN{}, SHORT{.limit = 1};
};

TEST_F(Visits, BringBackWhatWasOutside) {
  begin();
  play(1);
  Enemy& enemy = dummy({300, 0});
  enemy.health.hit(400);
  Vec2 stood = enemy.body.at, from = player().body.at;
  // The address is kept to show that the same world comes back, not one like it.
  const World* outside = &*run->world;
  drop(*run, PickupKind::coin, from + Vec2{900, 0}, 7);
  summon_legend(*run, from);
  run->altar_power->left = 3;
  go_in();
  EXPECT_LT(distance(player().body.at, DOOR), 1);
  EXPECT_EQ(run->enemies->alive.alive() + run->pickups->all.alive(), 0);
  EXPECT_FALSE(has_ally(*run));
  dummy({50, 0});
  drop(*run, PickupKind::coin, {200, 0}, 9);
  play(1);
  // One second has been played inside. Had the power run on there, about 2 of its 3 seconds would
  // be left.
  EXPECT_GT(run->altar_power->left, 2.9f);
  // Due after half a second, but the visit ends sooner. It must not come true during the five
  // seconds played outside.
  later(*run, 0.5f, [](Run& then) { then.player->level = 99; });

  leave_visit(*run, true);
  play(FRAME);
  EXPECT_FALSE(is_inside(*run));
  EXPECT_EQ(&*run->world, outside);
  EXPECT_LT(distance(player().body.at, from), 1);
  ASSERT_EQ(run->enemies->alive.alive(), 1);
  EXPECT_EQ(lost(enemy), 400);
  EXPECT_EQ(enemy.body.at, stood);
  ASSERT_EQ(run->pickups->all.alive(), 1);
  // The coin of 7 lay outside, while the one of 9 was dropped inside and is gone with that place.
  EXPECT_EQ(run->pickups->all[0]->value, 7);
  EXPECT_LT(distance(run->ally->body.at, from), 200);
  play(5);
  EXPECT_NE(player().level, 99);  // what had begun inside has ended
}

TEST_F(Visits, LeadFromARoomBackToWhereItWasEntered) {
  begin(Mode::coop);
  // A spot far from the origin, so that a return to some default place would not pass for the
  // right one.
  const Vec2 from = free_spot(*run, {3400, -2900}, 14);
  player().body.at = from;
  play(FRAME);
  summon_legend(*run, from);
  Random random(1);
  enter(*run, PLAIN, std::make_shared<Room>(make_cave(Type::fire, {}, random)), CAVE_ENTRY);
  play(FRAME);
  ASSERT_TRUE(is_inside(*run));
  leave_visit(*run, true);
  play(FRAME);
  EXPECT_LT(distance(player().body.at, from), 1);
  EXPECT_LT(distance(run->partner->body.at, from), 200);
  EXPECT_LT(distance(run->ally->body.at, from), 200);
}

TEST_F(Visits, EndInManyWays) {
  struct Case {
    const char* how;
    const Interior& into;
    std::function<void()> act;
    float lasts;  // seconds
    double health;
    int coins;  // of the two outside its reach, one of which flies to it
  };
  // Health starts at 10 of 100. Losing brings it to 30, winning leaves it, and a blow after the
  // win stops at 1. "too late" takes its limit of 1 second and then the 1.2 seconds of being
  // thrown out.
  const Case cases[] = {
      {"won", PLAIN, [&] { win_visit(*run, 2); }, 2, 10, 1},
      {"lost", PLAIN, [&] { lose_visit(*run, 0.4f); }, 0.4f, 30, 0},
      {"thrown out", PLAIN, [&] { expel(*run); }, 1.2f, 30, 0},
      {"too late", SHORT, [] {}, 2.2f, 30, 0},
      {"struck after it was won", PLAIN, [&] { win_visit(*run, 2), faint(); }, 2, 1, 1},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.how);
    begin();
    player().health.begin(10, 100);
    go_in(one.into);
    for (bool flies : {true, false})
      drop(*run, PickupKind::coin, DOOR + Vec2{0, -900}).pulled = flies;
    one.act();
    // Brackets the moment of leaving: still inside 0.1 seconds before it, outside 0.1 seconds
    // after.
    play(one.lasts - 0.1f);
    EXPECT_TRUE(is_inside(*run));
    play(0.2f);
    EXPECT_FALSE(is_inside(*run));
    EXPECT_NEAR(player().health.hp(), one.health, 0.5);
    EXPECT_EQ(run->purse->coins, one.coins);
  }
}

TEST_F(Visits, ThrowOutWhoeverFaints) {
  begin();
  go_in();
  faint();
  faint();
  EXPECT_TRUE(has_fainted(*run));
  // The choice is owed while the player lies fainted. Its cards may open only after the return, as
  // the last line checks.
  owe(*run, Choice::item);
  send("key_down W");
  play(1);
  EXPECT_EQ(phase(*run), Phase::playing);  // no cards, and no end
  EXPECT_LT(distance(player().body.at, DOOR), 1);
  play(7);
  EXPECT_FALSE(is_inside(*run));
  EXPECT_TRUE(can_act(*run));
  EXPECT_GE(player().health.hp(), 30);
  EXPECT_EQ(phase(*run), Phase::choosing);
}

TEST_F(Visits, LetThePlayerFindItsBearings) {
  begin();
  go_in();
  leave_visit(*run, true);
  play(FRAME);
  double stopped = run->run_time;
  EXPECT_EQ(phase(*run), Phase::returning);
  play(2);
  send("key_down Escape");
  play(5);
  EXPECT_EQ(phase(*run), Phase::paused);
  run->paused = false;
  play(0.9f);
  // The wait lasts about 3 seconds and the pause does not count: 2 + 0.9 fall short, and 0.2 more
  // get past it.
  EXPECT_EQ(run->run_time, stopped);
  play(0.2f);
  EXPECT_GT(run->run_time, stopped);
  EXPECT_TRUE(can_enter(*run));
}

TEST_F(Visits, LeaveThePartnerOutside) {
  begin(Mode::coop);
  enter(*run, PLAIN, std::make_unique<World>(Arena("normal", 1)), DOOR);
  // The visit has been asked for already, so this does not stop it.
  faint();  // too late
  play(FRAME);
  ASSERT_TRUE(is_inside(*run));
  Vec2 waits = run->partner->body.at;
  play(1);
  EXPECT_EQ(run->partner->body.at, waits);
  faint();
  EXPECT_TRUE(has_fainted(*run));
  // Fainting inside ends the visit and is not the same as being down, which happens outside, where
  // the partner has to help.
  EXPECT_FALSE(is_down(*run));
  play(8);
  EXPECT_LT(distance(run->partner->body.at, player().body.at), 200);
  player().invuln = 0;
  faint();
  EXPECT_TRUE(is_down(*run));
  EXPECT_FALSE(can_enter(*run));  // the partner carries it
}

TEST_F(Visits, LetTheWholeTeamTryFirst) {
  for (int number : {10, 11}) add_owned(number);
  change_save().team = {10, 11};
  begin(Mode::team);
  go_in();
  faint();
  EXPECT_FALSE(has_fainted(*run));
  // The first to faint is replaced by the next of the team and the visit goes on. Only when the
  // second faints too is the visit lost.
  EXPECT_EQ(run->player->body.species->number, 11);
  faint();
  EXPECT_TRUE(has_fainted(*run));
}

TEST_F(Visits, WaitForASuperMove) {
  begin();
  run->super_move->stage = SuperMove::active;
  EXPECT_FALSE(can_enter(*run));
}
