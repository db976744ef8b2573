#include "sound/source.h"

#include <array>

namespace {

constexpr int TABLE_SIZE = 4096;
using Table = std::array<float, TABLE_SIZE + 1>;  // the first point again at the end

struct Tables {
  Table sine;
  // The same shapes with more and more overtones: low notes have room for them, high ones do not.
  struct Level {
    int overtones;
    Table saw, tri;
  };
  std::vector<Level> levels;
};

const Tables& tables() {
  static const Tables made = [] {
    Tables t;
    for (int i = 0; i <= TABLE_SIZE; ++i)
      t.sine[size_t(i)] = float(std::sin(2 * M_PI * i / TABLE_SIZE));
    Tables::Level level{};
    for (int n : {1, 2, 3, 4, 6, 8, 11, 16, 23, 32, 45, 64, 96, 128, 192, 256, 384, 512}) {
      for (int k = level.overtones + 1; k <= n; ++k)
        for (int i = 0; i <= TABLE_SIZE; ++i) {
          float wave = t.sine[size_t(i * k % TABLE_SIZE)];
          level.saw[size_t(i)] += wave / float(k) * .6366f;
          if (k % 2) level.tri[size_t(i)] += (k % 4 == 1 ? wave : -wave) / float(k * k) * .8106f;
        }
      level.overtones = n;
      t.levels.push_back(level);
    }
    return t;
  }();
  return made;
}

const Tables::Level& level_for(float hz) {
  const std::vector<Tables::Level>& levels = tables().levels;
  size_t i = levels.size() - 1;
  while (i > 0 && float(levels[i].overtones) * hz > .46f * RATE) --i;
  return levels[i];
}

float read(const Table& table, double phase) {
  float place = float(phase) * TABLE_SIZE;
  int i = int(place);
  return table[size_t(i)] + (place - float(i)) * (table[size_t(i) + 1] - table[size_t(i)]);
}

double circle(double phase) {
  return phase - std::floor(phase);
}

}  // namespace

Source::Source(const SoundLayer& layer, float hz, Random& chance)
    : layer_(layer), chance_(chance.bits()) {
  // Copies that start together would sound like one.
  if (layer.copies > 1) phase_ = chance_.unit();
  if (layer.source == SoundLayer::Source::pluck) pluck(hz);
}

void Source::fill(float* out, float hz, float t, float part) {
  double pace = double(hz) / RATE;
  switch (layer_.source) {
    case SoundLayer::Source::sine:
      return fill_sine(out, pace, hz, t);
    case SoundLayer::Source::noise:
      return fill_noise(out, part);
    case SoundLayer::Source::pluck:
      return fill_string(out);
    default:
      break;
  }
  const Tables::Level& level = level_for(hz);
  float duty = layer_.duty + layer_.duty_depth * std::sin(TAU * layer_.duty_rate * t);
  for (int i = 0; i < STEP_SAMPLES; ++i) {
    if (layer_.source == SoundLayer::Source::saw) out[i] = read(level.saw, phase_);
    if (layer_.source == SoundLayer::Source::tri) out[i] = read(level.tri, phase_);
    // The difference of two saws swings round zero whatever the duty.
    if (layer_.source == SoundLayer::Source::pulse)
      out[i] = .7f * (read(level.saw, phase_) - read(level.saw, circle(phase_ + duty)));
    phase_ += pace;
    if (phase_ >= 1) phase_ -= 1;
  }
}

void Source::fill_sine(float* out, double pace, float hz, float t) {
  const Table& sine = tables().sine;
  // High notes turn harsh unless the modulation gets weaker with them.
  float index = layer_.fm_index * (hz > 800 ? std::pow(800 / hz, .55f) : 1) / TAU;
  if (layer_.fm_decay > 0)
    index *= layer_.fm_floor + (1 - layer_.fm_floor) * std::exp(-3 * t / layer_.fm_decay);
  for (int i = 0; i < STEP_SAMPLES; ++i) {
    double bend = index > 0 ? double(index * read(sine, fm_phase_)) : 0;
    out[i] = read(sine, circle(phase_ + bend));
    phase_ = circle(phase_ + pace);
    fm_phase_ = circle(fm_phase_ + pace * double(layer_.fm_ratio));
  }
}

void Source::fill_noise(float* out, float part) {
  double pace = layer_.grit.empty() ? 1 : double(along(layer_.grit, part)) / RATE;
  for (int i = 0; i < STEP_SAMPLES; ++i) {
    grit_phase_ += pace;
    if (grit_phase_ >= 1) {
      grit_phase_ = circle(grit_phase_);
      held_ = chance_.range(-1, 1);
    }
    out[i] = held_;
  }
}

// The initial shape of a plucked string: all harmonics except those with a node where it is
// plucked. Exactly one period long, or each period would click.
void Source::pluck(float hz) {
  constexpr float PLUCK_PLACE = .17f;  // of the string's length
  float period = RATE / hz;
  float soft = layer_.damp / 2;
  size_t n = size_t(std::max(2.f, std::floor(period - soft - .2f)));
  float rest = period - soft - float(n);
  tune_ = (1 - rest) / (1 + rest);
  keep_ = std::pow(10.f, -3 / (hz * std::max(layer_.ring, .01f)));
  string_.assign(n, 0);
  float corner = std::min(4200.f, hz * (12 - 8 * layer_.damp));
  for (int k = 1; float(k) * hz < std::min(3 * corner, .4f * RATE); ++k) {
    float dull = float(k) * hz / corner;
    float level = std::sin(PI * PLUCK_PLACE * float(k)) / float(k) / (1 + dull * dull);
    level *= chance_.range(.8f, 1.2f);  // no finger does it twice the same
    double phase = chance_.unit();
    for (size_t i = 0; i < n; ++i)
      string_[i] += level * read(tables().sine, circle(phase + double(k) * double(i) / double(n)));
  }
  for (float s : string_) turned(s);  // as if it had swung before, or its first turn would click
}

// The feedback after one period: quieter, low-pass filtered, and with a fractional delay for the
// exact pitch.
float Source::turned(float now) {
  float soft = layer_.damp / 2;
  float dull = keep_ * ((1 - soft) * now + soft * last_);
  last_ = now;
  tune_out_ = tune_ * (dull - tune_out_) + tune_in_;
  tune_in_ = dull;
  return tune_out_;
}

void Source::fill_string(float* out) {
  for (int i = 0; i < STEP_SAMPLES; ++i) {
    out[i] = string_[at_];
    string_[at_] = turned(out[i]);
    if (++at_ == string_.size()) at_ = 0;
  }
}
