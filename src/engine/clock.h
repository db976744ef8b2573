#pragma once

// The frame clock: the time step of each frame, and the frame rate.

class FrameClock {
 public:
  // Seconds since the last call, limited to `MAX_STEP` so that nothing jumps through walls after a
  // pause.
  float tick();
  float rate() const { return rate_; }  // frames a second, smoothed over half a second

  static constexpr float MAX_STEP = 0.1f;

 private:
  double last_ = 0;
  float rate_ = 60;
};

double seconds_now();  // of a monotonic clock
