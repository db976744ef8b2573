/*
 * Turns frame times into two shares of effects: one that drops and recovers quickly, and one that
 * only shrinks. `watch_frame_rate` updates both in `run.effect_load`, and `thin_effects` hands the
 * resulting density and limit to the particles.
 */
#include "run/effect_load.h"

#include <algorithm>

#include "kit/effect_quality.h"
#include "progress/save.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

// Durations of a frame in seconds.
constexpr float TOO_SLOW_FRAME = 1 / 40.f, SLOW_FRAME = 1 / 45.f, FAST_FRAME = 1 / 55.f;
constexpr float SMOOTHING_SECONDS = 0.5f;
constexpr float LOADING_SECONDS = 5;  // at the start, which don't count
constexpr float MIN_MOMENTARY = 0.25f, MIN_LASTING = 0.1f;
constexpr float SLOW_SECONDS = 2, REDUCTION_FACTOR = 0.6f;

}  // namespace

void watch_frame_rate(Run& run, float dt) {
  EffectLoad& load = *run.effect_load;
  // A moving average: a frame of 1/60 second closes 1/30 of the gap. The cap at 1 keeps a hitch of
  // over half a second from overshooting.
  load.frame += (dt - load.frame) * std::min(dt / SMOOTHING_SECONDS, 1.f);
  // Falls from 1 to 0.25 in 1.25 seconds but takes 7.5 to recover. Between 45 and 55 frames a
  // second nothing changes, so the share doesn't swing back and forth.
  if (load.frame > SLOW_FRAME && run.run_time > LOADING_SECONDS)
    load.momentary = std::max(MIN_MOMENTARY, load.momentary - 0.6f * dt);
  if (load.frame < FAST_FRAME) load.momentary = std::min(1.f, load.momentary + 0.1f * dt);
  if (load.frame <= TOO_SLOW_FRAME || run.run_time <= LOADING_SECONDS) {
    load.slow_t = 0;
  } else if ((load.slow_t += dt) > SLOW_SECONDS) {
    load.slow_t = 0;
    // Each further 2 slow seconds cut again: 1, 0.6, 0.36, 0.216, 0.13, then 0.1.
    load.lasting = std::max(MIN_LASTING, load.lasting * REDUCTION_FACTOR);
  }
}

float shown_effects(const Run& run) {
  const EffectLoad& load = *run.effect_load;
  return particle_density() * load.momentary * (saved().settings.quality == 0 ? load.lasting : 1);
}

int most_effects(const Run& run) {
  constexpr int MAX_EFFECTS = 200, MIN_EFFECTS = 20, BY_PERFORMANCE[] = {MAX_EFFECTS, 60, 24};
  constexpr float MIN_EFFECTS_BELOW = 0.2f;  // share of effects that the device can still show
  constexpr int BY_QUALITY[] = {MAX_EFFECTS, MAX_EFFECTS, 60, MIN_EFFECTS};
  // A reduced performance level overrides the quality setting.
  if (performance_level() > 0) return BY_PERFORMANCE[performance_level()];
  const int quality = std::clamp(saved().settings.quality, 0, 3);
  if (quality > 0) return BY_QUALITY[quality];
  const float lasting = run.effect_load->lasting;
  // A lasting share of 0.36 allows 72 effects; at 0.2 or below it is the minimum of 20.
  return lasting > MIN_EFFECTS_BELOW ? int(MAX_EFFECTS * lasting) : MIN_EFFECTS;
}

void thin_effects(Run& run) {
  run.particles->set_quality(shown_effects(run));
  run.particles->set_max_effects(most_effects(run));
}
