/*
 * A beaten alpha or boss lies on the map for a limited time, and these tests follow it from there
 * into a sphere or away. Most of them start with beat_one, which leaves an alpha lying and three
 * spheres in the purse. They then send presses, let time pass with play, and read the capture's
 * state and the purse. Setting fields of the run directly stands in for a long game.
 */
#include "run/events/capture.h"

#include "run/combat/enemy_damage.h"
#include "run/events/alpha.h"
#include "run/events/map_events.h"
#include "run/events/rifts.h"
#include "run/player/purse.h"
#include "run/results/deeds.h"
#include "run/trial.h"

namespace {

struct CaptureTest : RunTest {
  Alpha& alpha() { return *run->map_events->alpha; }
  Capture& capture() { return *run->map_events->capture; }
  // It lies there, and the player has three spheres.
  void beat_one() {
    begin();
    run->slots->all.clear();
    run->purse->spheres = 3;
    ASSERT_TRUE(start_alpha(*run));
    finish_off(*run, *run->enemies->alive.get(alpha().enemy));
    ASSERT_EQ(capture().state, Capture::lying);
  }
  void press() { send("key_down Return\nkey_up Return"); }
  int friends() {
    int count = 0;
    for (const Ally& one : capture().friends) count += one.here;
    return count;
  }
};

TEST_F(CaptureTest, KeepsOneOrLetsItEscapeForOneSphere) {
  struct Case {
    bool caught, is_alpha;
  };
  for (auto [caught, is_alpha] : {Case{true, true}, {true, false}, {false, true}}) {
    beat_one();
    capture().is_alpha = is_alpha;
    // Two presses cost one sphere, 3 to 2: the second finds the state already changed.
    press();
    press();
    EXPECT_EQ(run->purse->spheres, 2);
    // Written after the throw, this settles the case; the friend appears only between 1.7 and 1.9
    // seconds.
    capture().caught = caught;
    play(1.7f);
    EXPECT_EQ(friends(), 0);
    play(0.2f);
    EXPECT_EQ(friends(), caught);
    play(3);
    EXPECT_EQ(times(*run, Deed::alpha_captured), caught && is_alpha);
    EXPECT_EQ(capture().state, Capture::nobody);
    press();
    EXPECT_EQ(run->purse->spheres, 2);
  }
}

TEST_F(CaptureTest, OnlyTheFirstBossAlsoAfterTheSecondHasCome) {
  begin();
  run->slots->all.clear();
  run->purse->spheres = 3;
  run->run_time = 180;
  // With all cues done but the boss, and no rest left, the director's next steps bring exactly one
  // enemy.
  run->director->done.fill(true);
  run->director->done[Cue::boss] = false;
  run->director->rest_t = 0;
  play(0.1f);
  ASSERT_EQ(run->enemies->alive.alive(), 1);
  Enemy& first = *run->enemies->alive[0];
  // The second boss falls first and leaves nobody to catch, though the first one still lives.
  finish_off(*run, bring_next_boss(*run));
  EXPECT_EQ(capture().state, Capture::nobody);
  finish_off(*run, first);
  EXPECT_EQ(capture().state, Capture::lying);
}

TEST_F(CaptureTest, WaitsWhileABossLives) {
  beat_one();
  Enemy& boss = dummy({300, 0}, Type::normal, Type::none, true);
  std::vector<Mark> marks;
  mark_all_else(*run, marks);
  ASSERT_EQ(marks.size(), 2u);
  EXPECT_EQ(marks[0].reach, Mark::rim);  // no arrow calls the player away from the boss
  EXPECT_EQ(marks[1].reach, Mark::edge);
  press();
  // Ten seconds exceed the eight a fresh capture has, so its countdown must stand still while the
  // boss lives.
  play(10);
  EXPECT_EQ(run->purse->spheres, 3);
  ASSERT_EQ(capture().state, Capture::lying);
  // Removed, not felled, so that no second defeat touches the capture.
  run->enemies->alive.remove(boss);
  press();
  EXPECT_EQ(capture().state, Capture::in_sphere);
}

TEST_F(CaptureTest, WaitsForNothingElse) {
  for (bool has_legend : {true, false}) {
    beat_one();
    has_legend ? summon_legend(*run, player().body.at) : open_last_rift(*run);
    ASSERT_TRUE(is_map_busy(*run));
    play(4);
    // Of eight seconds four have passed: neither a legend nor a rift stops this clock.
    EXPECT_NEAR(capture().left, 4, 0.1f);
    press();
    EXPECT_EQ(capture().state, Capture::in_sphere);
  }
}

TEST_F(CaptureTest, SaysWhyNobodyCanBeCaught) {
  beat_one();
  auto text = [&] {
    std::vector<Mark> marks;
    mark_capture(*run, marks);
    return std::string(marks.at(0).text);
  };
  run->purse->spheres = 0;
  EXPECT_EQ(text(), "Sin Esfera Vorla  8s");
  capture().captured = MAX_FRIENDS;
  capture().friends[1].here = true;
  // The purse is still empty, but having a friend is the reason that goes first.
  EXPECT_EQ(text(), "Ya tienes un aliado  8s");
  capture().friends[1].here = false;  // the last one has fallen
  EXPECT_EQ(text(), "8 s");
}

TEST_F(CaptureTest, MissesWhenThePlayerAimsElsewhere) {
  beat_one();
  player().aims_by_hand = true;
  // From the body towards the player, which is exactly the wrong way.
  player().aim = angle(player().body.at - capture().body.at);
  press();
  EXPECT_EQ(run->purse->spheres, 3);
  EXPECT_EQ(capture().state, Capture::lying);
  player().aim += PI;
  play(0.5f);
  player().aims_by_hand = true;
  player().aim = angle(capture().body.at - player().body.at);
  press();
  EXPECT_EQ(capture().state, Capture::in_sphere);
}

TEST_F(CaptureTest, AlphaIsStrongerThanItsKind) {
  struct Case {
    double time;
    float health, damage, speed;  // times those of its definition
  };
  for (Case c : {Case{0, 30, 1.4f, 0.92f}, {1800, 1170, 7.651f, 1.341f}}) {
    begin(Mode::daily);  // without adaptive difficulty
    run->setup.modifiers = {};
    run->run_time = c.time;
    ASSERT_TRUE(start_alpha(*run));
    const Enemy& enemy = *run->enemies->alive.get(alpha().enemy);
    // The margin is relative: 2% allows 0.6 at a factor of 30 and 23.4 at 1170.
    EXPECT_NEAR(enemy.health.max() / double(enemy.def.health), c.health, 0.02 * c.health);
    EXPECT_NEAR(enemy.damage / enemy.def.damage, c.damage, 0.01f);
    EXPECT_NEAR(enemy.speed / enemy.def.speed, c.speed, 0.01f);
    EXPECT_EQ(enemy.experience, std::round(10 * enemy.def.experience));
  }
}

TEST_F(CaptureTest, AlphaLeavesWhenNobodyBeatsIt) {
  begin();
  run->slots->all.clear();
  ASSERT_TRUE(start_alpha(*run));
  alpha().left = 1;
  play(1.1f);
  EXPECT_EQ(run->enemies->alive.alive(), 0);
  EXPECT_FALSE(is_alpha_on(*run));
  // The wait has already run for about a tenth of a second since the alpha left, hence a lower
  // bound.
  EXPECT_GE(run->map_events->waits[MapEvent::alpha], 479);
}

}  // namespace
