#include "engine/clock.h"

#include <algorithm>
#include <chrono>

#include "engine/device.h"

double seconds_now() {
  using namespace std::chrono;
  return duration<double>(steady_clock::now().time_since_epoch()).count();
}

float FrameClock::tick() {
  // In a browser a touch triggers an extra frame, whose time can be later than that of the next
  // regular one.
  double now = std::max(frame_time(), last_);
  float passed = last_ > 0 ? float(now - last_) : 1 / 60.0f;
  last_ = now;
  float weight = std::min(passed / 0.5f, 1.0f);
  rate_ += (1 / std::max(passed, 0.001f) - rate_) * weight;
  return std::min(passed, MAX_STEP);
}
