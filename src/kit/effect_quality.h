#pragma once

// Effect quality: how many particles are shown, by the player's settings and the device's speed.

#include <array>

#include "progress/settings.h"

int performance_level();  // 0 all, 1 saving, 2 least
float particle_density();

// Of the player's own attacks, so that enemies are seen behind them. The setting `effect_opacity`
// chooses one.
constexpr std::array<float, EFFECT_OPACITY_COUNT> ATTACK_OPACITIES{1, 0.75f, 0.5f, 0.3f};
float attack_opacity();
