#pragma once

// Sound sources of layers: wavetable oscillators, plucked strings, and noise.

#include <vector>

#include "engine/random.h"
#include "sound/layer.h"

constexpr int STEP_SAMPLES = 16;  // between two updates of slow modulations

class Source {
 public:
  Source(const SoundLayer& layer, float hz, Random& chance);
  // The next STEP_SAMPLES. `t` is the time since the note began, `part` how much of it has
  // passed.
  void fill(float* out, float hz, float t, float part);

 private:
  void fill_sine(float* out, double pace, float hz, float t);
  void fill_noise(float* out, float part);
  void pluck(float hz);
  float turned(float now);
  void fill_string(float* out);

  const SoundLayer& layer_;
  Random chance_;
  double phase_ = 0, fm_phase_ = 0, grit_phase_ = 1;
  float held_ = 0;
  std::vector<float> string_;
  size_t at_ = 0;
  float keep_ = 1, last_ = 0, tune_ = 0, tune_in_ = 0, tune_out_ = 0;
};
