/*
 * Plays the encounter with the alpha through simulated time and real key presses. beat_one starts
 * a fresh run and brings the alpha to the state where it lies beaten, with three spheres in the
 * purse. The tests then press Return and compare the state, the purse and the deeds.
 */
#include "run/events/alpha.h"

#include "run/combat/enemy_damage.h"
#include "run/deeds.h"
#include "run/events/map_events.h"
#include "run/purse.h"
#include "run/trial.h"

namespace {

struct AlphaTest : RunTest {
  Alpha& alpha() { return *run->map_events->alpha; }
  // It lies there, and the player has three spheres.
  void beat_one() {
    begin();
    run->slots->all.clear();
    run->purse->spheres = 3;
    ASSERT_TRUE(start_alpha(*run));
    finish_off(*run, *run->enemies->alive.get(alpha().enemy));
    ASSERT_EQ(alpha().state, Alpha::lies);
  }
  void press() { send("key_down Return\nkey_up Return"); }
  int friends() {
    int count = 0;
    for (const Ally& one : alpha().friends) count += one.here;
    return count;
  }
};

TEST_F(AlphaTest, IsKeptOrEscapesForOneSphere) {
  for (bool caught : {true, false}) {
    beat_one();
    press();
    // A second press while the first sphere is still at work costs nothing: 3 - 1 = 2.
    press();
    EXPECT_EQ(run->purse->spheres, 2);
    // Set after the throw, this fixes the outcome. After 2 seconds no friend is there yet, after 5
    // it is settled.
    alpha().caught = caught;
    play(2);
    EXPECT_EQ(friends(), 0);
    play(3);
    EXPECT_EQ(friends(), caught);
    EXPECT_EQ(times(*run, Deed::alpha_captured), caught);
    EXPECT_EQ(alpha().state, Alpha::nobody);
    press();
    EXPECT_EQ(run->purse->spheres, 2);
  }
}

TEST_F(AlphaTest, WaitsWhileABossLives) {
  beat_one();
  Enemy& boss = dummy({300, 0}, Type::normal, Type::none, true);
  press();
  play(10);
  EXPECT_EQ(run->purse->spheres, 3);
  ASSERT_EQ(alpha().state, Alpha::lies);
  run->enemies->alive.remove(boss);
  press();
  EXPECT_EQ(alpha().state, Alpha::held);
}

TEST_F(AlphaTest, IsMissedByWhoAimsElsewhere) {
  beat_one();
  player().aims_by_hand = true;
  // This angle points from the alpha to the player, so the player aims straight away from it.
  player().aim = angle(player().body.at - alpha().body.at);
  press();
  EXPECT_EQ(run->purse->spheres, 3);
  EXPECT_EQ(alpha().state, Alpha::lies);
  player().aim += PI;
  play(0.5f);
  player().aims_by_hand = true;
  player().aim = angle(alpha().body.at - player().body.at);
  press();
  EXPECT_EQ(alpha().state, Alpha::held);
}

TEST_F(AlphaTest, LeavesWhenNobodyBeatsIt) {
  begin();
  run->slots->all.clear();
  ASSERT_TRUE(start_alpha(*run));
  // Cuts the remaining time to 1 second, which the 1.1 seconds below outlast.
  alpha().left = 1;
  play(1.1f);
  EXPECT_EQ(run->enemies->alive.alive(), 0);
  EXPECT_FALSE(is_alpha_on(*run));
  EXPECT_GE(run->map_events->waits[size_t(MapEvent::alpha)], 479);
}

}  // namespace
