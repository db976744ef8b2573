#include <cmath>

#include "sound/source.h"

namespace {

constexpr float FALL = 4.95f;  // a fall ends at -43 dB

float fallen(float t, float over) {
  return std::exp(-FALL * t / over);
}

// How loud a layer is `t` seconds after it began, when it is let go after `length`.
float level_at(const Layer& layer, float t, float length) {
  float held = std::min(t, length);
  float level = layer.sustain;
  if (held < layer.attack) {
    level = .5f - .5f * std::cos(PI * held / layer.attack);
  } else if (held < layer.attack + layer.hold) {
    level = 1;
  } else {
    level += (1 - layer.sustain) * fallen(held - layer.attack - layer.hold, layer.decay);
  }
  return t > length ? level * fallen(t - length, std::max(layer.release, .001f)) : level;
}

// A value between -1 and 1 that wanders by itself, as hands and breath do.
class Wander {
 public:
  Wander(float rate, Random& chance) : rate_(rate), chance_(chance.bits()) {
    from_ = chance_.range(-1, 1);
    to_ = chance_.range(-1, 1);
  }
  float step(float seconds) {
    place_ += rate_ * seconds;
    if (place_ >= 1) {
      place_ -= 1;
      from_ = to_;
      to_ = chance_.range(-1, 1);
    }
    return std::lerp(from_, to_, .5f - .5f * std::cos(PI * place_));
  }

 private:
  float rate_, place_ = 0, from_, to_;
  Random chance_;
};

struct Filters {
  const Layer& layer;
  std::vector<Filter> first, second;

  explicit Filters(const Layer& l) : layer(l), first(l.filters.size()), second(l.filters.size()) {}

  void set(float t, float part, float hz, float strength) {
    for (size_t i = 0; i < first.size(); ++i) {
      const FilterSetting& f = layer.filters[i];
      float corner = along(f.corner, f.sweep > 0 ? t / f.sweep : part);
      if (f.track > 0) corner *= std::pow(hz / 440, f.track);
      if (f.keep == Keep::low) corner *= std::exp2(strength / 12);
      first[i].set(corner, f.q);
      if (f.steep) second[i].set(corner, f.q);
    }
  }
  void run(float* block) {
    for (size_t i = 0; i < first.size(); ++i) {
      const FilterSetting& f = layer.filters[i];
      for (int s = 0; s < STEP; ++s) block[s] = first[i].run(block[s], f.keep);
      if (!f.steep) continue;
      for (int s = 0; s < STEP; ++s) block[s] = second[i].run(block[s], f.keep);
    }
  }
};

void play_copy(const Layer& layer, const Note& note, int copy, Random& chance, Wave& out, size_t at,
               size_t samples) {
  float place = layer.copies > 1 ? 2 * float(copy) / float(layer.copies - 1) - 1 : 0;  // -1 to 1
  float length = layer.length > 0 ? layer.length : note.length;
  float tune = layer.ratio * std::exp2((layer.cents + layer.spread * place) / 1200);
  // Neighbours in pitch stand on different sides.
  float side = std::clamp(layer.pan + layer.width * (copy % 2 ? -place : place), -1.f, 1.f);
  float turn = PI / 4 * (side + 1);
  float loud = layer.level * gain_of(note.strength) / std::sqrt(float(layer.copies));
  float left = loud * std::cos(turn) * 1.4142f, right = loud * std::sin(turn) * 1.4142f;
  float vibrato_rate = layer.vibrato_rate * (layer.copies > 1 ? chance.range(.9f, 1.1f) : 1);
  float vibrato_start = layer.copies > 1 ? chance.unit() : 0;

  Wander pitch_drift(2.6f, chance), level_drift(1.7f, chance);
  Source source(layer, (layer.pitch.empty() ? note.hz : layer.pitch[0]) * tune, chance);
  Filters filters(layer);
  float squash = 1 + 3 * layer.drive;
  float block[STEP];
  float level = 0;
  const size_t fade = 5 * RATE / 1000;
  for (size_t i = 0; i < samples; i += STEP) {
    float t = float(i) / RATE, part = t / length;
    float hz = layer.pitch.empty() ? note.hz : along(layer.pitch, part);
    if (note.from > 0) hz *= std::pow(note.from / hz, std::max(0.f, 1 - t / .07f));
    float bend = layer.drift_cents * pitch_drift.step(float(STEP) / RATE) / 1200;
    if (layer.vibrato_depth > 0)
      bend += layer.vibrato_depth / 12 * std::clamp((t - layer.vibrato_delay) / .15f, 0.f, 1.f) *
              std::sin(TAU * (vibrato_rate * t + vibrato_start));
    source.fill(block, hz * tune * std::exp2(bend), t, part);
    if (layer.drive > 0)
      for (float& s : block) s = std::tanh(s * squash) / std::sqrt(squash);

    float grown = 1 + layer.swell * std::min(1.f, length) * std::sin(PI * std::min(part, 1.f));
    filters.set(t, part, hz, note.strength + 3 * decibels_of(grown));
    filters.run(block);

    float next = level_at(layer, t + float(STEP) / RATE, length);
    next *= grown * (1 + layer.drift_level * level_drift.step(float(STEP) / RATE));
    if (layer.tremolo_depth > 0)
      next *= 1 - layer.tremolo_depth * (.5f - .5f * std::cos(TAU * layer.tremolo_rate * t));
    float slope = (next - level) / STEP;
    for (size_t s = 0, n = std::min(size_t(STEP), samples - i); s < n; ++s) {
      float now = level + slope * float(s);
      if (i + s + fade > samples) now *= float(samples - i - s) / float(fade);
      out.left[at + i + s] += block[s] * now * left;
      out.right[at + i + s] += block[s] * now * right;
    }
    level = next;
  }
}

}  // namespace

void play(const Layer& layer, const Note& note, Random& chance, Wave& out, size_t at) {
  float seconds = (layer.length > 0 ? layer.length : note.length) + layer.release;
  if (layer.sustain == 0)
    seconds = std::min(seconds, layer.attack + layer.hold + 1.3f * layer.decay);
  size_t samples = size_t(std::max(seconds, .006f) * RATE);
  if (out.size() < at + samples) out.resize(at + samples);
  for (int copy = 0; copy < layer.copies; ++copy)
    play_copy(layer, note, copy, chance, out, at, samples);
}
