#pragma once

// Spatial effects: a ping-pong echo, and reverb.

#include <array>
#include <vector>

#include "sound/filter.h"
#include "sound/wave.h"

// Both return only the effect, without the original sound.
class Echo {
 public:
  Echo(float seconds, float feedback);
  void run(float& left, float& right);

 private:
  std::vector<float> left_, right_;
  size_t at_ = 0;
  float feedback_;
  std::array<Filter, 2> low_, high_;
};

// An all-pass diffuser: turns one impulse into many close ones, like an uneven wall.
class Smear {
 public:
  explicit Smear(size_t samples = 1) : line_(samples) {}
  float run(float in);

 private:
  std::vector<float> line_;
  size_t at_ = 0;
};

class Room {
 public:
  // `seconds` until it is 60 dB quieter; `bright` from 0, a cave, to 1, tiles.
  Room(float seconds, float bright);
  void run(float& left, float& right);

 private:
  static constexpr size_t WALLS = 8;
  struct Wall {
    std::vector<float> line;
    size_t at = 0;
    float keep = 0, dull = 0;
  };
  std::array<Wall, WALLS> walls_;
  std::vector<float> way_left_, way_right_;  // the time until the first wall answers
  std::array<Smear, 4> smear_left_, smear_right_;
  size_t at_ = 0;
  float share_;
  std::array<Filter, 2> cut_;
};

// Applies an effect to a loop. It processes the last `seconds` first, so that the tail at the end
// continues at the start.
template <class Device>
void run_round(Device& device, Wave& loop, float seconds) {
  size_t n = loop.size(), before = std::min(n, size_t(seconds * RATE));
  for (size_t i = n - before; i < n; ++i) {
    float left = loop.left[i], right = loop.right[i];
    device.run(left, right);
  }
  for (size_t i = 0; i < n; ++i) device.run(loop.left[i], loop.right[i]);
}
