/*
 * Keeps a set of weather particles in screen units and draws them over a tint. The number follows
 * the weather's strength and the screen's width; a particle that leaves the screen or grows too
 * old is replaced in place by one that enters at the edge. Chance comes from the sky's own
 * generator, so these effects don't alter the draws of the run.
 */
#include "older/run/sky.h"

#include "engine/window.h"
#include "older/run/draw.h"
#include "older/run/scene.h"
#include "run/world/weather.h"

namespace older {

namespace {

constexpr float REFERENCE_WIDTH = 1280;  // units, for which the number of flakes is meant

// Anywhere on the screen, or at the edge where its kind enters.
Flake new_flake(Weather kind, Random& chance, bool anywhere) {
  const Vec2 screen = view().size();
  const float x = chance.range(0, screen.x), y = chance.range(0, screen.y);
  switch (kind) {
    case Weather::rain:
      // Rain drifts 120 to the left while it falls 720, so it also starts up to 200 beyond the
      // right edge; otherwise the lower right would stay dry.
      return {{chance.range(0, screen.x + 200), anywhere ? y : -10}, {-120, 720}};
    case Weather::snow:
      return {{x, anywhere ? y : -10}, {chance.range(-20, 20), chance.range(40, 80)}, 0, 20};
    case Weather::sand:
      return {{anywhere ? x : screen.x + 20, y}, {chance.range(-520, -380), chance.range(20, 60)}};
    default:
      // Rises slowly from the lower edge and is replaced after 12 seconds, wherever it is by then.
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

void step_sky(Scene& scene, float dt) {
  constexpr size_t MAX_SPARE_FLAKES = 4;
  const Weather kind = scene.run.weather->kind;
  const float strength = weather_strength(scene.run);
  std::vector<Flake>& flakes = scene.sky.flakes;
  if (strength <= 0) return flakes.clear();
  // The margin must be wider than the distance at which newcomers start, at most 20 apart from
  // rain, or they would be replaced at once.
  const Rect alive = Rect{0, 0, view().size().x, view().size().y}.grown(40);
  // For example, 80 particles at half strength on a screen 1920 wide: 80 * 0.5 * 1.5 = 60.
  const size_t wanted =
      size_t(row_of(kind).particles * strength * view().size().x / REFERENCE_WIDTH);
  while (flakes.size() < wanted) flakes.push_back(new_flake(kind, scene.sky.chance, true));
  // A small surplus may stay, so the list isn't cut at each slight change: with 60 wanted, 64
  // remain, but 65 become 60.
  if (flakes.size() > wanted + MAX_SPARE_FLAKES) flakes.resize(wanted);
  for (Flake& flake : flakes) {
    flake.at += flake.velocity * dt;
    flake.age += dt;
    // Rain that starts far to the right is outside the margin at first, and has to survive until
    // it has drifted in.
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
  // Whole units, at least 2: a width of 1920 gives 3.
  const float size = std::max(2.f, std::round(screen.x / 640));
  for (const Flake& flake : scene.sky.flakes) draw_flake(canvas, kind, flake.at, size, strength);
}

}  // namespace older
