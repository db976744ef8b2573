#pragma once

// Balance numbers of the super move and the giant form.

constexpr double POWERS_FROM = 180;  // seconds of a run
constexpr float POWER_RESTS = 240;   // cooldown in seconds
constexpr float GIANT_LASTS = 60;    // seconds
constexpr float GIANT_GAINS = 0.3f;  // bonus on health, strength, speed and attack rate
