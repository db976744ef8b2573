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
  // Makes room when `other` is longer.
  void add(const Wave& other, size_t at) {
    if (at + other.size() > size()) resize(at + other.size());
    for (size_t i = 0; i < other.size(); ++i) {
      left[at + i] += other.left[i];
      right[at + i] += other.right[i];
    }
  }
  // What reaches over the end goes on at the beginning, as it will when the piece is repeated.
  void add_round(const Wave& other, size_t at, float gain = 1) {
    for (size_t i = 0, to = at % size(); i < other.size(); ++i, ++to) {
      if (to == size()) to = 0;
      left[to] += gain * other.left[i];
      right[to] += gain * other.right[i];
    }
  }
};

inline float gain_of(float decibels) {
  return std::pow(10.f, decibels / 20);
}
inline float decibels_of(float gain) {
  return 20 * std::log10(std::max(gain, 1e-9f));
}
