/*
 * Keeps the single weather of a run, whose whole state is in run.weather. update_weather is the
 * regular step: it announces, then either rolls for new weather or ages the present one, then
 * deals damage. start_weather and end_weather replace that state at once, whoever calls them.
 * Strength isn't stored but worked out from the elapsed time, and the damage, the speed and the
 * factor on hits depend on it.
 */
#include "run/world/weather.h"

#include "content/species.h"
#include "kit/language.h"
#include "run/combat/enemy_damage.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "run/world/visit.h"
#include "stage/world.h"

namespace {

constexpr double CALM_SECONDS = 120;                         // at the start of a run
constexpr float ROLL_INTERVAL = 60, WEATHER_CHANCE = 0.18f;  // seconds
constexpr float MIN_SECONDS = 55, MAX_SECONDS = 75;
constexpr float FADE_SECONDS = 3;     // at its start and at its end
constexpr float STRONG_SHARE = 0.5f;  // of its full strength, from which on it has effects
constexpr float DAMAGE_INTERVAL = 2;  // seconds

// Not inside interiors: caves have no weather, and rifts have their own.
void roll_weather(Run& run, float dt) {
  // The order of the tests counts: next_t runs down only once the calm is over and the player is
  // outside. From its initial 60, the first roll thus comes about 180 seconds into a run, or
  // later.
  if (run.run_time <= CALM_SECONDS || is_inside(run) || (run.weather->next_t -= dt) > 0) return;
  run.weather->next_t = ROLL_INTERVAL;
  if (!run.rng.chance(WEATHER_CHANCE)) return;
  std::span<const WeatherChance> chances = run.world->ground.look().weather;
  Weather kind = run.rng.weighted(chances, &WeatherChance::weight).weather;
  start_weather(run, kind, std::round(run.rng.range(MIN_SECONDS, MAX_SECONDS)));
}

// Announces the weather while the line at the top is free.
void tell(Run& run, float dt) {
  WeatherNow& weather = *run.weather;
  if (weather.news_t <= 0) return;
  // While the line is taken, news_t keeps running down, so a note that finds no gap within its 3.4
  // seconds is dropped. Once said, news_t falls to just below 0, which counts as done.
  if (said(run).empty()) {
    const WeatherRow& row = row_of(weather.kind);
    say(run, fill(t("%s: %s"), t(row.name), t(row.hint)), weather.news_t);
    weather.news_t = 0;
  }
  weather.news_t -= dt;
}

bool is_sheltered(const Run& run) {
  return ability_fx(run).weather_proof || item_with(run, &ItemEffects::weather_proof);
}

void hurt_player(Run& run, const WeatherRow& weather) {
  const Player& p = *run.player;
  if (!hurts(weather, *p.body.species) || is_sheltered(run)) return;
  // At least 1 point: 50 maximum health would give 0.6 and loses 1, while 200 loses 2.4. The
  // number shown is what chip_health reports as lost.
  double lost = chip_health(run, std::max(1.0, 0.012 * p.health.max()));
  if (lost > 0) float_number(run, p.body.head(4), lost, weather.colour, 16, '-');
}

void hurt_all(Run& run, float dt) {
  // Comes before the test of strength, so that the timer gets its time in weak weather and in none
  // as well.
  if (!timer_fires(run.weather->damage_t, DAMAGE_INTERVAL, dt)) return;
  if (weather_strength(run) <= STRONG_SHARE) return;
  const WeatherRow& weather = row_of(run.weather->kind);
  hurt_player(run, weather);
  run.enemies->alive.each([&](Enemy& enemy) {
    if (hurts(weather, *enemy.def.species))
      hurt_by_weather(run, enemy, 1 + 0.02 * enemy.health.max());
  });
}

}  // namespace

void start_weather(Run& run, Weather kind, float seconds) {
  constexpr float NEWS_SECONDS = 3.4f;
  // Weather that is under way is replaced, and its strength begins at 0 again. next_t and damage_t
  // stay as they are.
  WeatherNow& weather = *run.weather;
  weather.kind = kind;
  weather.t = 0;
  weather.duration = seconds;
  weather.news_t = NEWS_SECONDS;
}

void end_weather(Run& run) {
  run.weather->kind = Weather::none;
  // Otherwise tell could still announce, with the kind already set to none.
  run.weather->news_t = 0;
}

void update_weather(Run& run, float dt) {
  WeatherNow& weather = *run.weather;
  tell(run, dt);
  if (weather.kind == Weather::none)
    roll_weather(run, dt);
  else if ((weather.t += dt) >= weather.duration)
    end_weather(run);
  hurt_all(run, dt);
}

float weather_strength(const Run& run) {
  const WeatherNow& weather = *run.weather;
  if (weather.kind == Weather::none) return 0;
  // The nearer end decides. With a duration of 60, strength is 0.5 at 1.5 seconds, 1 from 3 to 57,
  // and 0.5 again at 58.5.
  return std::clamp(std::min(weather.t, weather.duration - weather.t) / FADE_SECONDS, 0.f, 1.f);
}

bool is_strong(const Run& run, Weather kind) {
  return kind != Weather::none && run.weather->kind == kind && weather_strength(run) > STRONG_SHARE;
}

bool hurts(const WeatherRow& weather, const Species& species) {
  // An empty `safe` means that this weather hurts nobody. One safe type of the two is enough
  // protection.
  return !weather.safe.empty() && !weather.safe.has(species.types[0]) &&
         !weather.safe.has(species.types[1]);
}

float weather_factor(const Run& run, Type type) {
  return weather_factor(run.weather->kind, type, weather_strength(run));
}

float weather_speed(const Run& run, const Species& enemy) {
  constexpr float SLOWNESS = 0.1f;
  bool slowed = row_of(run.weather->kind).slows && !enemy.has(Type::ice);
  // Grows with the strength, without the threshold of is_strong: 0.95 at half strength, 0.9 at
  // full.
  return slowed ? 1 - SLOWNESS * weather_strength(run) : 1;
}
