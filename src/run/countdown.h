#pragma once

#include <algorithm>

// Most clocks of a run hold the seconds that are left, and stop at 0.
inline void run_out(float& clock, float dt) {
  clock = std::max(0.f, clock - dt);
}

// Winds up a clock that has just run out. What it is late by counts, so that what comes again and
// again comes as often at 20 frames a second as at 120.
inline void start_over(float& clock, float seconds) {
  constexpr float LATEST = 0.1f;  // by the longest frame
  clock = seconds + std::max(clock, -LATEST);
}

// Tells when it is time again.
inline bool comes_round(float& clock, float every, float dt) {
  if ((clock -= dt) > 0) return false;
  start_over(clock, every);
  return true;
}
