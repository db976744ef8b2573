/*
 * Counts what the spawner and the encounters bring over a run. Most of it goes through pass, which
 * moves the clock by whole seconds, updates only the spawner and the biome, and lets the test look
 * before the field is emptied. No fight takes place there, so each count holds the arrivals of one
 * second. The test of the thieves uses play instead, since they need real time to escape.
 */
#include "run/combat/enemy_damage.h"
#include "run/events/map_events.h"
#include "run/trial.h"
#include "run/world/biome_cycle.h"
#include "run/world/pickups.h"
#include "stage/world.h"

namespace {

// The enemies that spawn in each second. All are removed at the end of it.
struct Arrivals : RunTest {
  void begin_calmly(Mode mode) {
    // Changed before begin, so that the run starts with the setting already in place.
    change_save().settings.adaptive = false;
    begin(mode);
  }
  // Goes on from the current run_time and does nothing if that has reached the limit. The look
  // must come before the clearing, else there would be nothing to count.
  void pass(int until, const std::function<void()>& look) {
    while (run->run_time < until) {
      ++run->run_time;
      update_spawner(*run, 1);
      update_biome(*run);
      look();
      run->enemies->alive.clear();
    }
  }
  int count(const std::function<bool(const Enemy&)>& which) {
    int found = 0;
    run->enemies->alive.each([&](const Enemy& enemy) { found += which(enemy); });
    return found;
  }
  int thieves() {
    return count([](const Enemy& enemy) { return enemy.def.behaviour == Behaviour::thief; });
  }
  int of_role(EnemyRole role) {
    return count([role](const Enemy& enemy) { return enemy.role == role; });
  }
};

TEST_F(Arrivals, FollowAPlanInTheFirstMinutes) {
  begin_calmly(Mode::normal);
  *run->director = {};
  dummy({300, 0}, Type::normal, Type::none, true);
  run->run_time = 35;
  update_spawner(*run, 1);
  EXPECT_EQ(run->enemies->alive.alive(), 1);  // all waits for a boss that is there
  run->enemies->alive.clear();

  int biome = run->world->ground.biome();
  struct Row {
    const char* what;
    double at;
    std::function<bool()> came;
    double seen = 0;
  };
  // Each row keeps the first second in which its check held; 0 means not yet, and after that the
  // check is no longer asked. The clock stands at 35, so the first second looked at is 36, just
  // when the wave is due.
  Row rows[] = {
      {"a wave", 36, [&] { return of_role(EnemyRole::wild) >= 10; }},
      {"a rift", 60, [&] { return is_on(*run, MapEvent::rift); }},
      {"a thief", 120, [&] { return thieves() == 1; }},
      {"a boss", 180, [&] { return of_role(EnemyRole::first_boss) == 1; }},
      {"a new biome", 240, [&] { return run->world->ground.biome() == biome + 1; }},
  };
  pass(250, [&] {
    for (Row& row : rows)
      if (row.seen == 0 && row.came()) row.seen = run->run_time;
  });
  for (const Row& row : rows) EXPECT_EQ(row.seen, row.at) << row.what;
}

TEST_F(Arrivals, AreMoreThanAStream) {
  begin_calmly(Mode::daily);
  run->spawner->surge_t = 90;
  begin_encounters(*run);
  int surges = 0, all_thieves = 0, bosses = 0, hordes = 0, golden_hours = 0;
  Encounter before = Encounter::none;
  pass(730, [&] {
    Encounter now = run->encounters->now;
    // An encounter lasts for many looks, so it is counted only in the second when it changes.
    bool begins = now != before;
    before = now;
    hordes += begins && now == Encounter::horde;
    golden_hours += begins && now == Encounter::golden_hour;
    all_thieves += thieves();
    bosses += of_role(EnemyRole::common_boss);
    surges += !begins && of_role(EnemyRole::wild) >= 5;
    if (now == Encounter::none) return;

    // Removes what came by itself, so that the nine spawned next are the only ones counted. The
    // totals above must be taken before this.
    run->enemies->alive.clear();
    spawn_front(*run, 9, 1);
    int golden = count([](const Enemy& enemy) { return enemy.golden; });
    int alike = 0;  // of the same type
    // A species can have more than one type, so each type is counted and the largest group is the
    // shared one.
    for (int type = 0; type < TYPE_COUNT; ++type)
      alike =
          std::max(alike, count([type](const Enemy& e) { return e.def.species->has(Type(type)); }));
    EXPECT_EQ(now == Encounter::horde ? alike : golden, 9);
  });
  EXPECT_NEAR(surges, 13, 3);
  EXPECT_EQ(all_thieves, 2);
  EXPECT_EQ(bosses, 4);
  EXPECT_EQ(hordes, 1);
  EXPECT_EQ(golden_hours, 1);
}

TEST_F(Arrivals, OfThievesEndInEscapeOrLoot) {
  struct Row {
    PickupKind loot;
    int count;
  };
  const Row ROWS[] = {
      {PickupKind::coin, 20}, {PickupKind::ticket10, 1}, {PickupKind::capsule_coin, 1}};
  for (int turn = 0; turn < 3; ++turn) {
    begin_calmly(Mode::normal);
    run->slots->all = {{}};
    auto bring = [&] {
      // The turn picks the kind of thief, and with it the row of loot it should drop.
      run->encounters->next_thief = turn;
      run->encounters->thief_t = 0;
      update_encounters(*run, 0.1f);
    };
    bring();
    run->enemies->alive.each([&](Enemy& thief) { finish_off(*run, thief); });
    int loot = 0;
    run->pickups->all.each([&](const Pickup& one) { loot += one.kind == ROWS[turn].loot; });
    EXPECT_EQ(loot, ROWS[turn].count) << turn;
    run->pickups->all.clear();

    bring();
    // The escape falls between 14.8 and 15.2 seconds, and a thief that escapes leaves no loot.
    play(14.8f);
    EXPECT_EQ(thieves(), 1);
    play(0.4f);
    EXPECT_EQ(thieves() + run->pickups->all.alive(), 0);
  }
}

TEST_F(Arrivals, GrowDangerousLate) {
  begin_calmly(Mode::normal);
  for (auto [time, share] : {std::pair{1199, 0.f}, {1500, 0.19f}, {1800, 0.34f}}) {
    run->run_time = time;
    int elites = 0;
    constexpr int TRIES = 300;
    for (int i = 0; i < TRIES; ++i) {
      elites += spawn_one(*run).role == EnemyRole::elite;
      run->enemies->alive.clear();
    }
    // The tolerance is a share of the share. At 1199 it is 0, so not one elite may come; at 1500
    // it is 0.057, so about 40 to 74 of the 300 pass.
    EXPECT_NEAR(float(elites) / TRIES, share, 0.3f * share) << time;
  }

  *run->director = {};
  run->director->done.fill(true);
  int giants = 0, legends = 0;
  // The loop above left the clock at 1800, so it is set back for the whole span to be passed.
  run->run_time = 300;
  pass(3600, [&] {
    giants += of_role(EnemyRole::giant);
    legends += of_role(EnemyRole::wild_legend);
    if (run->run_time < 1800) {
      EXPECT_EQ(legends, 0);
    }
  });
  EXPECT_NEAR(giants, 8, 4);
  EXPECT_NEAR(legends, 3, 1);
}

}  // namespace
