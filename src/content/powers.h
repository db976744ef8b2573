#pragma once

// The two great powers of a run: the super move and the giant form.

constexpr double POWERS_FROM = 180;  // seconds of a run
constexpr float POWER_RESTS = 240;   // seconds between two uses of the same
constexpr float GIANT_LASTS = 60;    // seconds
constexpr float GIANT_GAINS = 0.3f;  // more health, strength, speed and pace
