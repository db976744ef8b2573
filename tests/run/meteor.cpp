/*
 * Follows a meteor from its warning through its blow to its opening, and a visitor from its
 * arrival to its loot and its attacks. The meteor goes from warned to closed by time, to opened
 * when the player is there, and back to none by time again. The visitor is an enemy found through
 * the id in its own state; the tests set its form and timers by hand rather than wait for them.
 */
#include "run/events/meteor.h"

#include <map>

#include "progress/save.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/warning.h"
#include "run/events/map_events.h"
#include "run/events/tarvell.h"
#include "run/player/slots.h"
#include "run/trial.h"
#include "run/world/pickups.h"

class MeteorTest : public RunTest {
 protected:
  Meteors& meteors() { return *run->map_events->meteors; }
  Tarvell& tarvell() { return *run->map_events->tarvell; }
  void begin_under_fire() {
    begin();
    run->slots->all = {};  // so that only the meteor deals damage
    run->run_time = 600;
    bring_meteor(*run);
    ASSERT_EQ(meteors().stage, Meteors::warned);
  }
};

TEST_F(MeteorTest, StrikesWhoStandsThereAfterItsWarning) {
  begin_under_fire();
  player().body.at = meteors().at;
  // Doesn't help against the meteor: the player still loses 10 when it strikes, between 3.9 and
  // 4.2 seconds after the warning.
  player().invuln = 99;
  Enemy &near = dummy({50, 0}), &boss = dummy({0, 50}, Type::normal, Type::none, true);
  // Keeps both where they were put until the blow. It takes 180 from the ordinary enemy and
  // nothing from the boss.
  near.scripted = boss.scripted = true;
  play(3.9f);
  EXPECT_EQ(player().health.hp(), 100);
  play(0.3f);
  EXPECT_EQ(player().health.hp(), 90);
  EXPECT_EQ(near.health.lost(), 180);
  EXPECT_EQ(boss.health.lost(), 0);
}

TEST_F(MeteorTest, OpensOnceForWhoeverComes) {
  begin_under_fire();
  play(4.1f);
  EXPECT_EQ(meteors().stage, Meteors::closed);
  player().body.at = meteors().at;
  play(1 / 60.f);
  EXPECT_EQ(meteors().stage, Meteors::opened);
  EXPECT_GT(run->pickups->all.alive(), 10);
  EXPECT_LE(meteors().left, 14);
  // At most 14 seconds are left, so a single update of 15 uses them up.
  update_meteor(*run, 15);
  EXPECT_EQ(meteors().stage, Meteors::none);
}

TEST_F(MeteorTest, VisitorPaysOnlyWhoBeatsIt) {
  // The beaten one goes first: its kill stays in the save, and the second round shows that a
  // visitor who leaves adds none.
  for (bool beaten : {true, false}) {
    begin();
    bring_tarvell(*run, {2000, 0});
    ASSERT_TRUE(is_tarvell_here(*run));
    if (beaten)
      finish_off(*run, *run->enemies->alive.get(tarvell().enemy));
    else
      tarvell().left = 0.01f;
    play(0.1f);
    EXPECT_FALSE(is_tarvell_here(*run));
    EXPECT_EQ(saved().stats[Stat::tarvell_kills], 1);  // of the first run
    std::map<PickupKind, double> loot;
    // Adds up values instead of counting pickups, so the coins come to 150 + 50 = 200.
    run->pickups->all.each([&](const Pickup& one) { loot[one.kind] += one.value; });
    // Has to be asked before the lines below, because operator[] adds an entry for each kind it
    // doesn't find.
    EXPECT_EQ(loot.empty(), !beaten);
    // Its own prize, and what every boss leaves.
    EXPECT_EQ(loot[PickupKind::ticket], beaten ? 3 : 0);
    EXPECT_EQ(loot[PickupKind::item], beaten ? 2 + 1 : 0);
    EXPECT_EQ(loot[PickupKind::coin], beaten ? 30 * 5 + 10 * 5 : 0);
  }
}

TEST_F(MeteorTest, VisitorStrikesInItsOwnWayInEachForm) {
  begin();
  player().health.begin(1e9);
  using Places = std::array<int, 2>;  // that each of its attacks strikes at once
  std::map<int, Places> forms;
  // The form is left to chance, so forty visitors are brought until each form has been seen. One
  // that never came would be missing in the comparison at the end.
  for (int i = 0; i < 40; ++i) {
    run->enemies->alive.clear();
    run->warnings->all.clear();
    tarvell() = {};
    bring_tarvell(*run, {200, 0});
    if (forms.contains(tarvell().form)) continue;
    run->enemies->alive.get(tarvell().enemy)->scripted = true;  // without what all bosses do
    Places places{};
    for (int& most : places) {
      // Makes the next attack due at once. The second time round this brings the other one of the
      // form's two.
      tarvell().attacks_in = 0;
      for (int frame = 0; frame < 150; ++frame) {
        play(1 / 60.f);
        // The most marks alive in one frame within 2.5 seconds; marks that follow each other count
        // as one.
        most = std::max(most, run->warnings->all.alive());
      }
    }
    forms[tarvell().form] = places;
  }
  EXPECT_EQ(forms, (std::map<int, Places>{{0, {3, 1}}, {1, {2, 1}}, {2, {11, 1}}, {3, {6, 1}}}));
}

TEST_F(MeteorTest, VisitorDashesWhenItsMarkEndsAlsoAfterBeingHeldUp) {
  constexpr int ATTACK = 1;
  begin();
  player().health.begin(1e9);
  bring_tarvell(*run, {300, 0});
  Enemy& enemy = *run->enemies->alive.get(tarvell().enemy);
  tarvell().form = ATTACK;
  // Picks the second of the form's two attacks, the one with the dashes.
  tarvell().second_next = true;
  tarvell().attacks_in = 0;
  play(0.1f);
  ASSERT_EQ(tarvell().dashes.size(), 1);
  enemy.ailments.left[Status::freeze] = 0.7f;
  Vec2 stood = enemy.body.at;
  // Ends 0.05 seconds before the freeze does, so the enemy hasn't moved and the mark of its first
  // dash is still there.
  play(0.65f);
  EXPECT_EQ(enemy.body.at, stood);
  EXPECT_EQ(run->warnings->all.alive(), 1);
  play(0.6f);
  EXPECT_EQ(run->warnings->all.alive(), 1);  // of the second dash
  EXPECT_GT(enemy.mind.jump.duration, 0);
}
