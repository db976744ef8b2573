/*
 * Checks when weather comes and goes, how it scales hits, how it wears down health and how it
 * announces itself. The tests steer the clocks of the weather directly: next_t brings the next
 * chance, damage_t the next loss of health, and t says how far the weather has got. One call of
 * update_weather() then acts on them, so no test has to play for minutes. Most begin with let(),
 * which puts a weather of 60 s at a chosen moment.
 */
#include "run/world/weather.h"

#include <map>

#include "content/roles.h"
#include "progress/save.h"
#include "run/combat/strike.h"
#include "run/enemies/enemy.h"
#include "run/notices.h"
#include "run/results/deeds.h"
#include "run/results/tally.h"
#include "run/trial.h"
#include "run/world/pickups.h"
#include "run/world/visit.h"

namespace {

struct WeatherTest : RunTest {
  void SetUp() override { begin(); }
  // The default of 30 is the middle of the 60 s, where the weather has its full strength.
  void let(Weather kind, float t = 30) {
    start_weather(*run, kind, 60);
    run->weather->t = t;
  }
};

TEST_F(WeatherTest, ComesByChanceAfterTwoMinutesAndGoesAfterOne) {
  run->run_time = 119;
  run->weather->next_t = 0;
  // 100 steps of 1/600 s make a sixth of a second, so the run stays below its 120 s throughout.
  for (int i = 0; i < 100; ++i) update_weather(*run, 1 / 600.f);
  EXPECT_EQ(run->weather->kind, Weather::none);

  run->run_time = 130;
  std::map<Weather, int> came;
  for (int i = 0; i < 5000; ++i) {
    // Makes a chance due at once in each round. The weather that came is ended below, so that the
    // next round starts under a clear sky.
    run->weather->next_t = 0;
    update_weather(*run, 0.01f);
    if (run->weather->kind == Weather::none) continue;
    ++came[run->weather->kind];
    EXPECT_GE(run->weather->duration, 55);
    EXPECT_LE(run->weather->duration, 75);
    end_weather(*run);
  }
  // 5000 x 0.18 x 0.4 = 360 rains, with a spread of about 18, so 60 leaves room for chance.
  EXPECT_NEAR(came[Weather::rain], 5000 * 0.18 * 0.4, 60);
  EXPECT_NEAR(came[Weather::sand], 5000 * 0.18 * 0.067, 25);

  run->visit = std::make_unique<Visit>();
  run->visit->stage = Visit::active;
  for (int i = 0; i < 100; ++i) {
    run->weather->next_t = 0;
    update_weather(*run, 0.01f);
  }
  EXPECT_EQ(run->weather->kind, Weather::none) << "there is no sky inside";
  // Back outside, so that the check below is not decided by the visit.
  run->visit->stage = Visit::returned;

  let(Weather::rain, 59.9f);
  update_weather(*run, 0.2f);
  EXPECT_EQ(run->weather->kind, Weather::none);
}

TEST_F(WeatherTest, ChangesWhatHitsAreWorthOnBothSides) {
  // The effect grows over the first 3 s and fades over the last 3. At 1.5 s and at 58.5 s it is
  // half there: fire 1 + 0.5 / 2 = 1.25, water 1 - 0.5 / 2 = 0.75.
  const struct {
    float t, fire, water;
  } cases[] = {
      {0, 1, 1}, {1.5f, 1.25f, 0.75f}, {3, 1.5f, 0.5f}, {57, 1.5f, 0.5f}, {58.5f, 1.25f, 0.75f}};
  for (auto& c : cases) {
    let(Weather::sun, c.t);
    EXPECT_FLOAT_EQ(weather_factor(*run, Type::fire), c.fire) << c.t;
    EXPECT_FLOAT_EQ(weather_factor(*run, Type::water), c.water) << c.t;
  }
  let(Weather::sun);
  hurt_player(*run, {.amount = 20, .type = Type::fire, .ignores_reduction = true});
  // 20 x 1.5 = 30 off 100.
  EXPECT_NEAR(player().health.hp(), 70, 0.01);
  Enemy& enemy = dummy({300, 0}, Type::normal);
  strike(*run, enemy, {.type = Type::fire, .damage = 100}, {});
  EXPECT_EQ(enemy.health.hp(), 850);
}

TEST_F(WeatherTest, WearsDownWhoIsNotMadeForIt) {
  Enemy &cold = dummy({300, 0}, Type::ice), &warm = dummy({300, 0}, Type::fire);
  // The snow takes 21 health in spite of this shield, and 1.2 from a player who cannot be hurt by
  // hits.
  warm.shield.left = 500;
  let(Weather::snow);
  EXPECT_EQ(weather_speed(*run, *cold.def.species), 1);
  EXPECT_FLOAT_EQ(weather_speed(*run, *warm.def.species), 0.9f);
  player().invuln = 9;
  update_weather(*run, 0.01f);
  EXPECT_EQ(cold.health.hp(), 1000);
  EXPECT_EQ(warm.health.hp(), 979);
  EXPECT_NEAR(player().health.hp(), 98.8, 0.01);

  // Never the last of the player's health, and nothing while it is weak or from one that is safe.
  struct Case {
    const char* name;
    std::function<void()> with;
    double hp, left;
  };
  const Case cases[] = {
      {"more than the last point", [] {}, 2.3, 1.1},
      {"the last point", [] {}, 2.1, 2.1},
      {"weak", [&] { let(Weather::snow, 1.4f); }, 50, 50},
      {"harmless", [&] { let(Weather::rain); }, 50, 50},
      {"item", [&] { run->build->items[0] = HeldItem::stormvisor; }, 50, 50},
  };
  for (const Case& c : cases) {
    let(Weather::snow);
    // Runs after the snow has begun, so a case can replace it. The item stays in the build, which
    // is why its case comes last.
    c.with();
    player().health.begin(c.hp, 100);
    run->weather->damage_t = 0;
    update_weather(*run, 0.01f);
    EXPECT_NEAR(player().health.hp(), c.left, 0.001) << c.name;
  }
}

TEST_F(WeatherTest, KillsWithoutProgressButLeavesLoot) {
  // 10 health is less than the 21 of a single loss, so one update kills.
  dummy({300, 0}, Type::fire).health.begin(10, 1000);
  let(Weather::snow);
  update_weather(*run, 0.01f);
  EXPECT_EQ(run->enemies->alive.alive(), 0);
  EXPECT_GT(run->pickups->all.alive(), 0);
  EXPECT_EQ(times(*run, Deed::creature_felled), 1);
  EXPECT_EQ(saved().stats[defeated_of(Type::fire)], 0);
  EXPECT_EQ(run->tally->others.damage, 0);
  EXPECT_TRUE(run->recent_damage->taken.empty());
}

TEST_F(WeatherTest, TellsOfItselfWhenTheLineAtTheTopIsFree) {
  say(*run, "Boss", 1.5f);
  start_weather(*run, Weather::fog, 60);
  // After one second the line still belongs to the boss for another half. The fog has to wait and
  // not get lost.
  play(1);
  EXPECT_EQ(said(*run), "Boss");
  play(1);
  EXPECT_EQ(said(*run), "Niebla: Fantasma, Hada y Psíquico se potencian");
}

}  // namespace
