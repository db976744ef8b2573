#pragma once

#include <algorithm>

// Countdown timers: most timers of a run hold the seconds that are left, and stop at 0.
inline void count_down(float& timer, float dt) {
  timer = std::max(0.f, timer - dt);
}

// For a timer that has run out. The overshoot counts, so that repeating events come as often at 20
// frames a second as at 120.
inline void restart_timer(float& timer, float seconds) {
  constexpr float MAX_OVERSHOOT = 0.1f;  // that counts
  timer = seconds + std::max(timer, -MAX_OVERSHOOT);
}

// A repeating timer: true each time it fires.
inline bool timer_fires(float& timer, float interval, float dt) {
  if ((timer -= dt) > 0) return false;
  restart_timer(timer, interval);
  return true;
}
