#pragma once

#include <algorithm>

// Countdown timers: most timers of a run hold the seconds that are left, and stop at 0.
inline void run_out(float& clock, float dt) {
  clock = std::max(0.f, clock - dt);
}

// Restarts a timer that has run out. The overshoot counts, so that repeating events come as often
// at 20 frames a second as at 120.
inline void start_over(float& clock, float seconds) {
  constexpr float LATEST = 0.1f;  // the longest overshoot that counts
  clock = seconds + std::max(clock, -LATEST);
}

// A repeating timer: true each time it fires.
inline bool comes_round(float& clock, float every, float dt) {
  if ((clock -= dt) > 0) return false;
  start_over(clock, every);
  return true;
}
