#pragma once

// The time that a frame may use, and how fast frames really come.

class FrameClock {
 public:
  // Seconds since the last call, at most `longest`: after a pause nobody jumps through a wall.
  float tick();
  // For trial runs: every frame takes exactly this long.
  void fix(float step) { fixed_ = step; }
  float rate() const { return rate_; }  // frames a second, smoothed over half a second

  static constexpr float LONGEST = 0.1f;

 private:
  double last_ = 0;
  float fixed_ = 0, rate_ = 60;
};

double seconds_now();  // of a clock that never jumps
