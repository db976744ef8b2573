#pragma once

// Balance numbers of the super move and the giant form.

constexpr double POWERS_START = 180;   // seconds of a run
constexpr float POWER_COOLDOWN = 240;  // seconds
constexpr float GIANT_SECONDS = 60;
constexpr float GIANT_BONUS = 0.3f;  // on health, strength, speed and attack rate
