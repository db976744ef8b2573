#include "run/effect_load.h"

#include <algorithm>

#include "kit/effect_quality.h"
#include "progress/save.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

constexpr float TOO_SLOW = 1 / 40.f, SMOOTHED_OVER = 0.5f;  // seconds
constexpr float STARTS = 5;  // seconds at the start that don't count, because of loading
constexpr float SLOW = 1 / 45.f, QUICK = 1 / 55.f, LEAST_MOMENTARY = 0.25f;
constexpr float PATIENCE = 2, LESS = 0.6f, LEAST_LASTING = 0.1f;

}  // namespace

void watch_frame_rate(Run& run, float dt) {
  EffectLoad& load = *run.effect_load;
  load.frame += (dt - load.frame) * std::min(dt / SMOOTHED_OVER, 1.f);
  if (load.frame > SLOW && run.run_time > STARTS)
    load.momentary = std::max(LEAST_MOMENTARY, load.momentary - 0.6f * dt);
  if (load.frame < QUICK) load.momentary = std::min(1.f, load.momentary + 0.1f * dt);
  if (load.frame <= TOO_SLOW || run.run_time <= STARTS) {
    load.slow_t = 0;
  } else if ((load.slow_t += dt) > PATIENCE) {
    load.slow_t = 0;
    load.lasting = std::max(LEAST_LASTING, load.lasting * LESS);
  }
}

float shown_effects(const Run& run) {
  const EffectLoad& load = *run.effect_load;
  return particle_density() * load.momentary * (saved().settings.quality == 0 ? load.lasting : 1);
}

int most_effects(const Run& run) {
  constexpr int ALL = 200, FEWEST = 20, BY_PERFORMANCE[] = {ALL, 60, 24};
  constexpr float FEWEST_UP_TO = 0.2f;  // share of effects that the device can still show
  constexpr int BY_QUALITY[] = {ALL, ALL, 60, FEWEST};
  if (performance_level() > 0) return BY_PERFORMANCE[performance_level()];
  const int quality = std::clamp(saved().settings.quality, 0, 3);
  if (quality > 0) return BY_QUALITY[quality];
  const float lasting = run.effect_load->lasting;
  return lasting > FEWEST_UP_TO ? int(ALL * lasting) : FEWEST;
}

void thin_effects(Run& run) {
  run.particles->set_quality(shown_effects(run));
  run.particles->set_most_effects(most_effects(run));
}
