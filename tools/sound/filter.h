#pragma once

// Takes the lows, the highs or both away from a sound.

#include <algorithm>
#include <cmath>

#include "engine/maths.h"
#include "sound/wave.h"

enum class Keep { low, band, high };

// Two poles. Its corner may move while it runs.
class Filter {
 public:
  void set(float hz, float q = .707f) {
    g_ = std::tan(PI * std::clamp(hz, 10.f, .45f * RATE) / RATE);
    k_ = 1 / q;
    a_ = 1 / (1 + g_ * (g_ + k_));
  }
  float run(float in, Keep keep) {
    float high = (in - (k_ + g_) * s1_ - s2_) * a_;
    float band = g_ * high + s1_;
    float low = g_ * band + s2_;
    s1_ = g_ * high + band;
    s2_ = g_ * band + low;
    return keep == Keep::low ? low : keep == Keep::high ? high : k_ * band;
  }
  // Lifts or lowers what lies round the corner by a factor.
  float bell(float in, float gain) { return in + (gain - 1) * run(in, Keep::band); }

 private:
  float g_ = 0, k_ = 1, a_ = 1;
  float s1_ = 0, s2_ = 0;
};
