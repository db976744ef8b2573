#include "stage/wear.h"

#include "stage/ground_style.h"
#include "stage/noise.h"

namespace {

constexpr double FAR_AWAY = 75;  // pixels

// Low-frequency noise on a rotated grid, to avoid lines along the tiles. In tiles.
double slow_wave(double x, double y, double across, int salt) {
  double u = (0.8 * x + 0.6 * y) / across, v = (0.8 * y - 0.6 * x) / across;
  return 0.7 * vnoise(u, v, salt) + 0.3 * vnoise(2.7 * u + 5, 2.7 * v - 3, salt + 1);
}

// The signed distance to the zero crossing of a wave in pixels, estimated from its value and slope.
// Not exact far away.
template <class Wave>
double from_crossing(double x, double y, double near, double flat, Wave wave) {
  constexpr double SAMPLE_STEP = 0.5;
  double here = wave(x, y);
  if (std::abs(here) > near) return here > 0 ? FAR_AWAY : -FAR_AWAY;
  double right = (wave(x + SAMPLE_STEP, y) - here) / SAMPLE_STEP,
         down = (wave(x, y + SAMPLE_STEP) - here) / SAMPLE_STEP;
  double steep = std::max(std::sqrt(right * right + down * down), flat);
  return std::clamp(TILE_PIXELS * here / steep, -FAR_AWAY, FAR_AWAY);
}

double bare_depth(const Ground& ground, double x, double y) {
  constexpr double BARE_THRESHOLD = 0.83, NEAR_VALUE = 0.3, MIN_SLOPE = 0.15, MAX_DEPTH = 14;
  constexpr double MIN_SPOT_DEPTH = 2;                                 // smaller spots are left out
  if (ground_style(ground.biome()).cover.paved > 0) return -FAR_AWAY;  // only grass wears off
  double depth = from_crossing(x, y, NEAR_VALUE, MIN_SLOPE, [&](double at_x, double at_y) {
    double ragged = vnoise(at_x / 1.6, at_y / 1.2, ground.seed() + 305) - 0.5;
    double used = fbm((at_x - 0.5) / 6, (at_y - 0.5) / 6, ground.seed() + 303);
    return used + 0.2 * ragged - BARE_THRESHOLD;
  });
  return std::min(depth - MIN_SPOT_DEPTH, MAX_DEPTH);
}

}  // namespace

// Paths follow the zero crossings of a slow wave.
double path_depth(const Ground& ground, double x, double y) {
  constexpr double MIN_HALF_WIDTH = 7, EXTRA_HALF_WIDTH = 6, NEAR_VALUE = 0.14, MIN_SLOPE = 0.012;
  if (ground.arena()) return -FAR_AWAY;  // no paths in arenas
  double aside = std::abs(from_crossing(x, y, NEAR_VALUE, MIN_SLOPE, [&](double at_x, double at_y) {
    return slow_wave(at_x, at_y, 26, ground.seed() + 304) - 0.5;
  }));
  if (aside >= FAR_AWAY) return -FAR_AWAY;
  return MIN_HALF_WIDTH + EXTRA_HALF_WIDTH * vnoise(x / 4, y / 4, ground.seed() + 306) - aside;
}

double worn_depth(const Ground& ground, double x, double y) {
  return std::max(path_depth(ground, x, y), bare_depth(ground, x, y));
}
