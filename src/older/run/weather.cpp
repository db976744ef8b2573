#include "older/run/weather.h"

#include "content/species.h"
#include "engine/window.h"
#include "kit/language.h"
#include "older/run/hits.h"
#include "older/run/scene.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/world/weather.h"

namespace older {

namespace {

constexpr float USUAL_WIDTH = 1280;  // units, for which the number of flakes is meant

void roll(Scene& scene, float dt) {
  constexpr double FIRST_SECONDS = 120;  // of a run are always fair
  constexpr float EVERY = 60, CHANCE = 0.18f;
  Run& run = scene.run;
  if (run.run_time <= FIRST_SECONDS || !comes_round(run.weather->next_t, EVERY, dt)) return;
  if (!run.rng.chance(CHANCE)) return;
  const std::span<const WeatherChance> chances = weather_of_biome(0);
  float all = 0;
  for (const WeatherChance& one : chances) all += one.weight;
  float lot = run.rng.unit() * all;
  Weather kind = Weather::rain;
  for (const WeatherChance& one : chances)
    if ((lot -= one.weight) <= 0) {
      kind = one.weather;
      break;
    }
  start_weather(run, kind, float(run.rng.between(55, 75)));
}

bool hurts(const WeatherRow& weather, const Species& species) {
  return !weather.safe.empty() && !weather.safe.has(species.types[0]) &&
         !weather.safe.has(species.types[1]);
}

void wear_down_all(Scene& scene) {
  Run& run = scene.run;
  const WeatherRow& weather = row_of(run.weather->kind);
  if (!is_strong(run, run.weather->kind)) return;
  if (hurts(weather, scene.played))
    if (double worn = wear_down(run, std::max(1.0, 0.012 * run.player->health.max())); worn > 0)
      float_number(run, run.player->body.head(4), worn, weather.colour, 16, '-');
  run.enemies->alive.each([&](Enemy& enemy) {
    if (hurts(weather, *enemy.def.species))
      hurt_enemy(scene, enemy,
                 {.amount = 1 + 0.02 * enemy.health.max(), .past_shield = true, .quiet = true});
  });
}

// At any place of the screen, or where its kind comes in.
Flake new_flake(Weather kind, Random& chance, bool anywhere) {
  const Vec2 screen = view().size();
  const float x = chance.range(0, screen.x), y = chance.range(0, screen.y);
  switch (kind) {
    case Weather::rain:
      return {{chance.range(0, screen.x + 200), anywhere ? y : -10}, {-120, 720}};
    case Weather::snow:
      return {{x, anywhere ? y : -10}, {chance.range(-20, 20), chance.range(40, 80)}, 0, 20};
    case Weather::sand:
      return {{anywhere ? x : screen.x + 20, y}, {chance.range(-520, -380), chance.range(20, 60)}};
    default:
      return {
          {x, anywhere ? y : screen.y + 5}, {chance.range(-8, 8), -chance.range(15, 30)}, 0, 12};
  }
}

void draw_flake(Canvas& canvas, Weather kind, Vec2 at, float size, float strength) {
  switch (kind) {
    case Weather::rain:
      return canvas.line(at, at - Vec2{1.2f, 5} * size, size / 2,
                         {0.81f, 0.89f, 1, 0.5f * strength});
    case Weather::snow:
      return canvas.box({at.x, at.y, size, size}, Colour().alpha(0.7f * strength));
    case Weather::sand:
      return canvas.box({at.x, at.y, 3 * size, size / 2}, {0.91f, 0.81f, 0.56f, 0.4f * strength});
    default:
      return canvas.box({at.x, at.y, size, size}, {1, 0.95f, 0.69f, 0.45f * strength});
  }
}

}  // namespace

void update_weather(Scene& scene, float dt) {
  constexpr float WEARS = 2;  // seconds between two times
  WeatherNow& weather = *scene.run.weather;
  run_out(weather.news_t, dt);
  if (weather.kind == Weather::none)
    roll(scene, dt);
  else if ((weather.t += dt) >= weather.lasts)
    end_weather(scene.run);
  if (comes_round(weather.wears_t, WEARS, dt)) wear_down_all(scene);
}

void step_sky(Scene& scene, float dt) {
  constexpr size_t SPARE = 4;
  const Weather kind = scene.run.weather->kind;
  const float strength = weather_strength(scene.run);
  std::vector<Flake>& flakes = scene.sky.flakes;
  if (strength <= 0) return flakes.clear();
  const Rect alive = Rect{0, 0, view().size().x, view().size().y}.grown(40);
  const size_t wanted = size_t(row_of(kind).particles * strength * view().size().x / USUAL_WIDTH);
  while (flakes.size() < wanted) flakes.push_back(new_flake(kind, scene.sky.chance, true));
  if (flakes.size() > wanted + SPARE) flakes.resize(wanted);
  for (Flake& flake : flakes) {
    flake.at += flake.velocity * dt;
    flake.age += dt;
    const bool falls_in = kind == Weather::rain && flake.at.y < alive.bottom();  // from the right
    if ((!alive.has(flake.at) && !falls_in) || flake.age > flake.life)
      flake = new_flake(kind, scene.sky.chance, false);
  }
}

void draw_sky(Canvas& canvas, const Scene& scene) {
  const float strength = weather_strength(scene.run);
  if (strength <= 0) return;
  const Vec2 screen = canvas.size();
  const Weather kind = scene.run.weather->kind;
  canvas.box({0, 0, screen.x, screen.y}, row_of(kind).tint.faded(strength));
  const float size = std::max(2.f, std::round(screen.x / 640));
  for (const Flake& flake : scene.sky.flakes) draw_flake(canvas, kind, flake.at, size, strength);
}

}  // namespace older
