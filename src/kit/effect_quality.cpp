/*
 * Turns effect settings into factors. Quality and performance multiply: quality 2 at level 1 gives
 * 0.65 × 0.6 = 0.39 of the particles.
 */
#include "kit/effect_quality.h"

#include <algorithm>

#include "progress/save.h"

int performance_level() {
  return std::clamp(saved().settings.performance, 0, 2);
}

float particle_density() {
  constexpr float BY_QUALITY[] = {1, 1, 0.65f, 0.35f}, BY_PERFORMANCE[] = {1, 0.6f, 0.3f};
  return BY_QUALITY[std::clamp(saved().settings.quality, 0, 3)] *
         BY_PERFORMANCE[performance_level()];
}

float attack_opacity() {
  return ATTACK_OPACITIES[size_t(saved().settings.effect_opacity)];
}
