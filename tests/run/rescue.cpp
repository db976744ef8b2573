/*
 * Plays through the three pleas of a creature in need: company, defence and guidance. A test
 * brings one about with need, places the player relative to the creature with stand, lets time
 * pass and counts the creature_rescued deeds. The last test covers how a rescue gives way to
 * greater events.
 */
#include "run/events/rescue.h"

#include "run/combat/ally.h"
#include "run/combat/enemy_damage.h"
#include "run/events/map_events.h"
#include "run/results/deeds.h"
#include "run/trial.h"
#include "run/world/pickups.h"

namespace {

struct RescueTest : RunTest {
  Rescue& rescue() { return *run->map_events->rescue; }
  void need(Plea plea) {
    begin();
    run->slots->all.clear();  // nothing strikes by itself
    // One call may start nothing, so it is tried up to 20 times before the test gives up.
    for (int i = 0; i < 20 && !needs_rescue(*run); ++i) start_rescue(*run, plea);
    ASSERT_TRUE(needs_rescue(*run));
  }
  void stand(Vec2 from_it) { player().body.at = rescue().body.at + from_it; }
  int rescued() { return times(*run, Deed::creature_rescued); }
};

TEST_F(RescueTest, TheInjuredWantsCompanyForSixSecondsInAll) {
  need(Plea::company);
  stand({60, 0});
  play(4);
  stand({200, 0});
  play(4);
  stand({60, 0});
  // Time near the creature adds up across the absence: 4 + 1.9 = 5.9 seconds are too few, and the
  // next 0.2 pass six. The 4 seconds spent 200 away neither count nor undo the first ones.
  play(1.9f);
  EXPECT_EQ(rescued(), 0);
  play(0.2f);
  EXPECT_EQ(rescued(), 1);
  run->pickups->all.clear();  // an item among its presents would open cards
  play(5);
  EXPECT_EQ(rescued(), 1);
  EXPECT_EQ(rescue().state, Rescue::nobody);
}

TEST_F(RescueTest, AttackersTurnToThePlayerWhoComes) {
  need(Plea::defence);
  ASSERT_EQ(rescue().attacker_count, 4);
  auto attackers = [&](auto act) {
    // Handles are looked up anew each time, so attackers that are gone are passed over.
    for (Handle<Enemy> one : rescue().attackers)
      if (Enemy* enemy = run->enemies->alive.get(one)) act(*enemy);
  };
  play(3);
  attackers([&](Enemy& enemy) {
    EXPECT_TRUE(enemy.scripted);
    EXPECT_LT(distance(enemy.body.at, rescue().body.at), 160);
  });
  // At 120 the player is close enough for the attackers to drop their script and leave the
  // creature alone.
  stand({120, 0});
  play(0.1f);
  attackers([&](Enemy& enemy) {
    EXPECT_FALSE(enemy.scripted);
    finish_off(*run, enemy);
  });
  play(0.1f);
  EXPECT_EQ(rescued(), 1);
}

TEST_F(RescueTest, TheLostIsFoundByAPressAndThanksOnce) {
  need(Plea::guide);
  stand({50, 0});
  play(1);
  EXPECT_EQ(rescued(), 0);
  // Standing near was not enough. The key is released and pressed again to show that a second
  // press brings no second thanks.
  send("key_down Return\nkey_up Return\nkey_down Return");
  EXPECT_EQ(rescued(), 1);
}

TEST_F(RescueTest, OutwaitsABossButNotALegendAndNobodyStaysBound) {
  need(Plea::defence);
  const float left = rescue().left;
  dummy({900, 0}, Type::normal, Type::none, true);
  play(5);
  EXPECT_TRUE(needs_rescue(*run));
  // The time left stands still while the boss lives, so 5 seconds take nothing from it.
  EXPECT_EQ(rescue().left, left);
  summon_legend(*run, player().body.at);
  play(0.1f);
  EXPECT_FALSE(needs_rescue(*run));
  run->enemies->alive.each([](Enemy& enemy) { EXPECT_FALSE(enemy.scripted); });
  // A rescue broken off by a legend still sets the wait for the next one, here to about 200
  // seconds.
  EXPECT_GE(run->map_events->waits[MapEvent::rescue], 199);
}

}  // namespace
