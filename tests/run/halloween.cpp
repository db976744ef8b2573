/*
 * Checks the Halloween season: where it applies, the hat, the endless night, the ghosts, and the
 * giant with its candy. begin_dressed() switches the setting on in the save and only then starts
 * the run. Later moments are reached by setting run_time and playing on from there, and candy is
 * counted on the ground until it is collected.
 */
#include "run/world/halloween.h"

#include "content/species.h"
#include "run/combat/enemy_damage.h"
#include "run/notices.h"
#include "run/player/purse.h"
#include "run/results/record.h"
#include "run/trial.h"
#include "run/world/day_night.h"
#include "run/world/pickups.h"
#include "stage/world.h"

namespace {

struct HalloweenTest : RunTest {
  void begin_dressed(Mode mode = Mode::normal) {
    change_save().settings.halloween = true;
    begin(mode);
  }
  int candies() {
    int count = 0;
    run->pickups->all.each([&](const Pickup& one) { count += one.kind == PickupKind::candy; });
    return count;
  }
};

TEST_F(HalloweenTest, IsOnlyWhereItBelongs) {
  begin();
  EXPECT_FALSE(run->halloween->on);
  // For the modes among these that play a challenge; the others don't need it.
  setup.challenge = {"d:2026-12-25:0", 11};
  for (Mode mode : {Mode::normal, Mode::daily, Mode::tower, Mode::chal}) {
    begin_dressed(mode);
    bool belongs = mode == Mode::normal || mode == Mode::daily;
    EXPECT_EQ(run->halloween->on, belongs) << id_of(mode);
    EXPECT_EQ(run->world->halloween, belongs) << id_of(mode);
  }
}

TEST_F(HalloweenTest, HatIsWornInAnySeasonByWhoOwnsAndWearsIt) {
  for (bool owned : {false, true})
    for (bool worn : {false, true}) {
      change_save().has_witch_hat = owned;
      change_save().wears_witch_hat = worn;
      begin();
      EXPECT_EQ(player().body.hat, owned && worn);
    }
  // The last round of the loops left the hat owned and worn, which this relies on.
  become(player().body, all_species()[4]);
  EXPECT_TRUE(player().body.hat) << "whoever takes its place";
}

TEST_F(HalloweenTest, IsOneLongNightOfGhosts) {
  begin_dressed();
  for (double second : {0.0, 200.0, 479.0}) {
    run->run_time = second;
    play(0.1f);
    EXPECT_EQ(day_phase(*run), DayPhase::night);
    // The night doesn't change, so nothing may be announced either.
    EXPECT_EQ(said(*run), "");
  }
  Species ghost = all_species()[0], other = ghost;
  ghost.types = {Type::dark, Type::ghost};
  other.types = {Type::dark, Type::none};
  // Ghosts count four times as much, even if that is only their second type.
  EXPECT_EQ(at_halloween(*run, ghost), 4);
  EXPECT_EQ(at_halloween(*run, other), 1);
}

TEST_F(HalloweenTest, GiantRisesOnceAndIsFullOfCandy) {
  begin_dressed();
  // Two seconds of play lead past 1500, when the giant is due, but the other boss holds it back.
  run->run_time = 1499;
  Enemy& other = dummy({300, 0}, Type::normal, Type::none, true);
  play(2);
  EXPECT_FALSE(run->halloween->giant_came) << "one boss at a time";
  finish_off(*run, other);
  EXPECT_EQ(candies(), 6);
  // Cleared so that the 25 counted below are the giant's alone.
  run->pickups->all.clear();
  play(0.1f);
  Enemy* giant = run->enemies->alive.get(run->halloween->giant);
  ASSERT_TRUE(giant);
  EXPECT_TRUE(giant->def.species->has(Type::ghost));

  finish_off(*run, *giant);
  EXPECT_EQ(candies(), 25);
  EXPECT_NE(said(*run).find("gigante"), std::string_view::npos);
  run->pickups->all.clear();
  play(1);
  // It stays away even though its time is past and no other boss is there.
  EXPECT_FALSE(boss_alive(*run));

  collect(*run, PickupKind::candy, 3);
  finish_run(*run);
  // Only the three collected are saved, not the candy that was dropped.
  EXPECT_EQ(saved().candy, 3);
}

}  // namespace
