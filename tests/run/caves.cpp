/*
 * A cave is opened on the map, entered through its mouth and left again, and these tests check
 * what happens on the way. Inside, the enemies must be beaten before the gate opens and the altar
 * gives its gift. Tests call begin first and then go_in, which moves the player onto the mouth and
 * lets one short step notice it. Leaving early, waiting too long or having nothing to gain are the
 * other ways it can go.
 */
#include "run/events/caves.h"

#include "run/enemies/roster.h"
#include "run/events/map_events.h"
#include "run/player/altar_gifts.h"
#include "run/player/stats.h"
#include "run/trial.h"
#include "run/world/visit.h"
#include "stage/cave.h"
#include "stage/room.h"

namespace {

struct CavesTest : RunTest {
  Caves& caves() { return *run->map_events->caves; }
  void go_in() {
    ASSERT_TRUE(open_cave(*run));
    player().body.at = caves().mouth->at;
    play(0.05f);
    ASSERT_TRUE(is_inside(*run));
  }
  // The enemies vanish without a fight; the short step afterwards lets the cave notice that none
  // is left.
  void beat_all() {
    run->enemies->alive.clear();
    play(0.05f);
  }
  static constexpr float OPENS = 1.6f, RETURNS = 3.1f;  // seconds
};

TEST_F(CavesTest, LendTheirPowerOnceAllAreBeaten) {
  begin();
  run->run_time = 540;
  go_in();
  play(1.5f);
  EXPECT_EQ(run->enemies->alive.alive(), 11);
  player().body.at = ALTAR_STEP;
  play(0.1f);
  EXPECT_EQ(caves().trial, Caves::fight);
  beat_all();
  // With the step in beat_all this makes 1.45 seconds, just short of opening; 0.3 more pass it.
  play(OPENS - 0.2f);
  EXPECT_EQ(altar_gift(*run, Status::conf), 0);  // the gate is still in the way
  play(0.3f);
  EXPECT_FLOAT_EQ(altar_gift(*run, Status::conf), 0.1f);
  play(3);
  EXPECT_FALSE(is_inside(*run));
  play(RETURNS);
  EXPECT_FALSE(is_cave_here(*run));  // only what is left of it is seen

  Enemy& enemy = dummy({100, 0});
  afflict(*run, enemy, Status::conf);
  EXPECT_FLOAT_EQ(enemy.ailments.left[Status::conf], 1.1f * row_of(Status::conf).seconds);
}

TEST_F(CavesTest, HaveNobodyWhoOnlyHelpsOthers) {
  begin();
  std::vector<EnemyDef>& cast = run->roster->tiers[0].cast;
  // The first of the cast keeps its behaviour, so that somebody is left to fill the cave.
  for (size_t i = 1; i < cast.size(); ++i) cast[i].behaviour = Behaviour::healer;
  go_in();
  play(1.5f);
  EXPECT_GT(run->enemies->alive.alive(), 0);
  run->enemies->alive.each(
      [](const Enemy& enemy) { EXPECT_FALSE(is_support(enemy.def.behaviour)); });
}

TEST_F(CavesTest, HoldAlsoWhoFlies) {
  begin();
  go_in();
  Enemy& enemy = dummy({});
  enemy.flying = true;
  for (Vec2 way : {Vec2{0, -1}, {1, 0}, {0, 1}, {-1, 0}}) {
    // Five seconds at 300 a second would carry it 1500 far, well past the walls on all sides.
    for (int i = 0; i < 300; ++i) drift(*run, enemy, way * 300, 1 / 60.f);
    EXPECT_GT(enemy.body.at.y, CAVE_GATE_Y);
    EXPECT_LT(enemy.body.at.y, 400);
    EXPECT_LT(std::abs(enemy.body.at.x), 420);
  }
}

TEST_F(CavesTest, LetNobodyLeapOverTheirGate) {
  begin();
  go_in();
  run->enemies->alive.clear();
  run->slots->all = {{&new_move(*run, "fighting-leap")}};
  const float gate = run->visit->room->gate->at.bottom();
  player().body.at = {0, gate + 24};
  dummy({0, -10});
  // Checked after each step, since a leap across and back could go unseen at the end.
  for (int i = 0; i < 60; ++i) {
    play(1 / 60.f);
    ASSERT_GT(player().body.at.y, gate);
  }
}

TEST_F(CavesTest, GiveNothingToWhoLeavesEarly) {
  begin();
  go_in();
  play(1.5f);
  player().body.at = {0, 325};
  play(0.5f);
  EXPECT_FALSE(is_inside(*run));
  EXPECT_FALSE(caves().mouth);
  EXPECT_EQ(altar_gift(*run, Status::conf), 0);
}

TEST_F(CavesTest, OpenOnlyForTypesThatStillGain) {
  begin();
  species.types = {Type::fire, Type::flying};
  caves().visited[Type::fire] = 1;
  int flying = 0;
  constexpr int TIMES = 600;
  for (int i = 0; i < TIMES; ++i) {
    while (!open_cave(*run)) {
    }
    flying += caves().mouth->type == Type::flying;
  }
  // Flying weighs 2 against 1 for fire, so about 400 of 600 caves are expected.
  EXPECT_NEAR(flying, TIMES * 2 / 3, 60);  // not seen yet: twice as often
  run->build->altar_gifts.slow_level = 3;
  ASSERT_TRUE(open_cave(*run));
  EXPECT_EQ(caves().mouth->type, Type::fire);
  run->build->altar_gifts.levels[Status::burn] = 3;
  EXPECT_FALSE(open_cave(*run));
}

TEST_F(CavesTest, CloseAfterAWhileAndComeBackLater) {
  begin();
  ASSERT_TRUE(open_cave(*run));
  // Far enough from the mouth not to walk in while the time runs out.
  player().body.at = caves().mouth->at + Vec2{300, 0};
  play(199);
  EXPECT_TRUE(is_cave_here(*run));
  play(2);
  EXPECT_FALSE(is_cave_here(*run));
  EXPECT_GE(run->map_events->waits[MapEvent::cave], 168);
}

}  // namespace
