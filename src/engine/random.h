#pragma once

// A random generator with the same results on every machine, unless two draws are arguments or
// operands of one expression: these have no fixed order. In braces they do.

#include <cstdint>
#include <functional>
#include <iterator>
#include <string_view>
#include <utility>

#include "engine/maths.h"

class Random {
 public:
  explicit Random(uint64_t seed = 1) { reseed(seed); }
  void reseed(uint64_t seed) { state_ = seed; }

  uint64_t bits() {  // splitmix64
    uint64_t z = (state_ += 0x9e3779b97f4a7c15u);
    z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9u;
    z = (z ^ (z >> 27)) * 0x94d049bb133111ebu;
    return z ^ (z >> 31);
  }
  float unit() { return float(bits() >> 40) * 0x1p-24f; }  // [0, 1)
  float range(float from, float to) { return from + (to - from) * unit(); }
  // A whole number from 0 to below n; 0 if n is not positive.
  int below(int n) { return n > 0 ? int((bits() >> 32) * uint64_t(n) >> 32) : 0; }
  int between(int from, int to) { return from + below(to - from + 1); }  // both included
  bool chance(float p) { return unit() < p; }
  Vec2 in_ring(float inner, float outer) {  // an offset of such a length in any direction
    const float far = range(inner, outer);
    return from_angle(range(0, TAU)) * far;
  }
  template <class List>
  auto& pick(List& list) {  // the list must not be empty
    return list[size_t(below(int(list.size())))];
  }
  // Picks by weight: a member of the entries, or a function. Those without any are never picked,
  // unless all are like that.
  template <class List, class Weight>
  auto& weighted(List& list, Weight weight) {
    float all = 0;
    for (auto& one : list) all += float(std::invoke(weight, one));
    float left = all * unit();
    auto* picked = &*std::begin(list);
    for (auto& one : list) {
      const float share = float(std::invoke(weight, one));
      if (share <= 0) continue;
      picked = &one;
      if ((left -= share) < 0) break;
    }
    return *picked;
  }
  template <class List>
  void shuffle(List& list) {
    for (int left = int(list.size()); left > 1; --left)
      std::swap(list[size_t(left - 1)], list[size_t(below(left))]);
  }

 private:
  uint64_t state_;
};

// A random seed from the clock and the system.
uint64_t fresh_seed();

// Hashes three integers to [0, 1). Terrain, pictures and props depend on it.
inline double hash_unit(int32_t x, int32_t y, int32_t salt) {
  uint32_t h = uint32_t(x) * 374761393u ^ uint32_t(y) * 668265263u ^ uint32_t(salt) * 2246822519u;
  h = (h ^ (h >> 13)) * 1274126177u;
  h ^= h >> 16;
  return double(h) / 4294967296.0;
}

constexpr uint32_t hash_text(std::string_view text) {  // FNV-1a
  uint32_t h = 2166136261u;
  for (char c : text) h = (h ^ uint8_t(c)) * 16777619u;
  return h;
}
