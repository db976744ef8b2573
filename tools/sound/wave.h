#pragma once

// A piece of sound in memory, and the few things that are done with it everywhere.

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <vector>

constexpr int RATE = 44100;  // samples in a second

struct Wave {
  std::vector<float> left, right;

  Wave() = default;
  explicit Wave(size_t samples) : left(samples), right(samples) {}

  size_t size() const { return left.size(); }
  void resize(size_t samples) {
    left.resize(samples);
    right.resize(samples);
  }
  void scale(float gain) {
    for (float& s : left) s *= gain;
    for (float& s : right) s *= gain;
  }
  // Both must be equally long.
  void add(const Wave& other, float gain = 1) {
    for (size_t i = 0; i < size(); ++i) {
      left[i] += gain * other.left[i];
      right[i] += gain * other.right[i];
    }
  }
};

inline float gain_of(float decibels) {
  return std::pow(10.f, decibels / 20);
}
inline float decibels_of(float gain) {
  return 20 * std::log10(std::max(gain, 1e-9f));
}
