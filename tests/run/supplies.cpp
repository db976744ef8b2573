/*
 * Checks when supplies appear, what they pay, and when they wait instead of being used. The tests
 * either let update_supplies bring them or put them at the player's feet, then press keys or let
 * time pass. Results are read from what is left in the list of supplies, the coins on the ground,
 * the purse and the living enemies.
 */
#include "run/events/supplies.h"

#include <map>
#include <set>

#include "run/events/map_events.h"
#include "run/notices.h"
#include "run/player/purse.h"
#include "run/results/deeds.h"
#include "run/trial.h"
#include "run/world/finds.h"
#include "run/world/pickups.h"
#include "stage/world.h"

namespace {

struct SuppliesTest : RunTest {
  // The reference points into a vector, so a further put() may leave it dangling.
  Supply& put(SupplyKind kind, int grade = 0) {
    return all().emplace_back(Supply{.kind = kind,
                                     .grade = grade,
                                     .at = player().body.at,
                                     .left = CRATE_STAY_SECONDS,
                                     .age = 1});
  }
  std::vector<Supply>& all() { return run->map_events->supplies->all; }
  int coins() {
    int count = 0;
    run->pickups->all.each([&](const Pickup& one) { count += one.kind == PickupKind::coin; });
    return count;
  }
};

TEST_F(SuppliesTest, TurnUpByThemselvesAndCratesWithGuards) {
  begin();
  std::map<SupplyKind, int> first;
  for (int second = 1; second <= 150; ++second) {
    update_supplies(*run, 1);
    // Kinds ordered before elixir are counted as elixir by std::max. The map keeps the first
    // second for each kind, as emplace leaves an existing entry alone.
    for (const Supply& one : all()) first.emplace(std::max(one.kind, SupplyKind::elixir), second);
  }
  EXPECT_EQ(first[SupplyKind::elixir], 12);  // or another small thing
  EXPECT_EQ(first[SupplyKind::pack], 60);
  EXPECT_EQ(first[SupplyKind::crate], 150);

  std::set<int> grades;
  for (int i = 0; i < 60; ++i) {
    all().clear();
    // Guards of the round before would spoil the count below.
    run->enemies->alive.clear();
    run->map_events->supplies->waits.back() = 0;
    update_supplies(*run, 0.01f);
    if (!is_crate_here(*run)) continue;
    int grade = all().back().grade;
    grades.insert(grade);
    EXPECT_EQ(run->enemies->alive.alive(), CRATE_ROWS[grade].guards);
  }
  // Grades are indexes into CRATE_ROWS, so a set of this size means that each row came up at least
  // once in the 60 rounds.
  EXPECT_EQ(grades.size(), std::size(CRATE_ROWS));
}

TEST_F(SuppliesTest, PayOnceHoweverOftenThePlayerPresses) {
  begin();
  put(SupplyKind::crate, 3);
  // No step of the run lies between the presses, so the second one comes before any coin can be
  // gathered.
  send("key_down Return\nkey_up Return\nkey_down Return");
  EXPECT_EQ(coins(), 14);
  EXPECT_FALSE(is_crate_here(*run));
}

TEST_F(SuppliesTest, WaitWhileABossLives) {
  begin();
  put(SupplyKind::crate);
  Enemy& boss = dummy({300, 0}, Type::normal, Type::none, true);
  send("key_down Return");
  play(1);
  ASSERT_TRUE(is_crate_here(*run));
  // The time left has not moved during the second with the boss; it starts to run down once the
  // boss is removed.
  EXPECT_EQ(all().front().left, CRATE_STAY_SECONDS);
  run->enemies->alive.remove(boss);
  play(CRATE_STAY_SECONDS + 0.1f);
  EXPECT_FALSE(is_crate_here(*run));
}

TEST_F(SuppliesTest, SomeChestsAreTraps) {
  begin();
  Prop* chest = nullptr;
  run->world->props.each([&](Prop& prop) {
    if (prop.kind == PropKind::chest) chest = &prop;
  });
  ASSERT_TRUE(chest);
  chest->chest = Chest::trap;
  player().body.at = chest->at;
  play(0.1f);
  EXPECT_EQ(run->enemies->alive.alive(), 6);
  // Coins on the ground are worth 5 each, and some may already be in the purse. Four lying there
  // and 10 gathered make 30, just as six lying there do.
  EXPECT_EQ(5 * coins() + run->purse->coins, 30);
  EXPECT_EQ(times(*run, Deed::chest_opened), 0);
}

TEST_F(SuppliesTest, StayWhereTheyWouldDoNothing) {
  begin();
  put(SupplyKind::prism);
  put(SupplyKind::elixir);
  put(SupplyKind::pouch);
  *run->altar_power = {Power::fury, 1};
  run->purse->spheres = MAX_SPHERES;
  // Half a second leaves the one second of power still running, there is no enemy, and the spheres
  // are full, so nothing is taken.
  play(0.5f);
  EXPECT_EQ(all().size(), 3u);
  EXPECT_NE(said(*run), "");
  Enemy& enemy = dummy({200, 0});
  run->altar_power->left = run->purse->spheres = 0;
  play(1 / 60.f);
  EXPECT_TRUE(all().empty());
  EXPECT_TRUE(enemy.ailments.has(Status::sleep));
  EXPECT_GT(run->altar_power->left, 20);
  EXPECT_EQ(run->purse->spheres, 3);
}

}  // namespace
