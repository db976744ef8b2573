/*
 * Runs the weather of a run: when there is none it rolls for a new one from time to time,
 * otherwise it lets the present one run out. A separate timer wears down the player and the
 * enemies that the weather hurts. All state is in the run's weather record, and update_weather is
 * meant to be called with the time passed since the last call.
 */
#include "older/run/weather.h"

#include "content/species.h"
#include "kit/language.h"
#include "older/run/hits.h"
#include "older/run/scene.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/floaters.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/world/weather.h"
#include "stage/biomes.h"

namespace older {

namespace {

void roll(Scene& scene, float dt) {
  constexpr double FAIR_SECONDS = 120;                         // at the start of a run
  constexpr float ROLL_INTERVAL = 60, WEATHER_CHANCE = 0.18f;  // seconds
  Run& run = scene.run;
  // The order matters: during the first 120 seconds the timer isn't touched at all, so its
  // interval doesn't run down early.
  if (run.run_time <= FAIR_SECONDS || !timer_fires(run.weather->next_t, ROLL_INTERVAL, dt)) return;
  if (!run.rng.chance(WEATHER_CHANCE)) return;
  const std::span<const WeatherChance> chances = biome(0).weather;
  const Weather kind = run.rng.weighted(chances, &WeatherChance::weight).weather;
  // A roll each minute with a chance of 18% means a wait of about five and a half minutes on
  // average.
  start_weather(run, kind, float(run.rng.between(55, 75)));
}

void wear_down_all(Scene& scene) {
  Run& run = scene.run;
  const WeatherRow& weather = row_of(run.weather->kind);
  if (!is_strong(run, run.weather->kind)) return;
  // At least 1 point: 50 maximum health would give 0.6, while 200 gives 2.4. The number floats up
  // only if health was really lost.
  if (hurts(weather, scene.played))
    if (double worn = chip_health(run, std::max(1.0, 0.012 * run.player->health.max())); worn > 0)
      float_number(run, run.player->body.head(4), worn, weather.colour, 18, '-');
  run.enemies->alive.each([&](Enemy& enemy) {
    if (hurts(weather, *enemy.def.species))
      hurt_enemy(scene, enemy,
                 {.amount = 1 + 0.02 * enemy.health.max(), .past_shield = true, .quiet = true});
  });
}

}  // namespace

void update_weather(Scene& scene, float dt) {
  constexpr float DAMAGE_INTERVAL = 2;  // seconds
  WeatherNow& weather = *scene.run.weather;
  count_down(weather.news_t, dt);
  // Weather that ends in this call leaves the next roll to a later one.
  if (weather.kind == Weather::none)
    roll(scene, dt);
  else if ((weather.t += dt) >= weather.duration)
    end_weather(scene.run);
  if (timer_fires(weather.damage_t, DAMAGE_INTERVAL, dt)) wear_down_all(scene);
}

}  // namespace older
