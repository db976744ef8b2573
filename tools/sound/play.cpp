/*
 * Mixes one note of a layered sound into a looping stereo wave. Each copy that a layer asks for is
 * built with its own random state and renders blocks of STEP_SAMPLES: source, distortion and
 * filters run in turn, then a level ramp and the stereo gains are applied while adding to the
 * wave. Slow changes of pitch, filter corners and loudness are worked out once a block. The random
 * drifts advance with each block, so blocks must be rendered in order.
 */
#include <cmath>

#include "sound/source.h"

namespace {

constexpr float DECAY_RATE = 4.95f;  // a fall ends at -43 dB

float fallen(float t, float over) {
  return std::exp(-DECAY_RATE * t / over);
}

// How loud a layer is `t` seconds after it began, when it is let go after `length`.
float level_at(const SoundLayer& layer, float t, float length) {
  // Time stops at the release, so the fade starts from the level reached by then, even in the
  // middle of the attack.
  float held = std::min(t, length);
  float level = layer.sustain;
  if (held < layer.attack) {
    level = .5f - .5f * std::cos(PI * held / layer.attack);
  } else if (held < layer.attack + layer.hold) {
    level = 1;
  } else {
    level += (1 - layer.sustain) * fallen(held - layer.attack - layer.hold, layer.decay);
  }
  // The floor of 1 ms keeps a release of 0 from dividing by zero.
  return t > length ? level * fallen(t - length, std::max(layer.release, .001f)) : level;
}

// A slow random modulation between -1 and 1, to sound less mechanical.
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
      // The old end becomes the new start, so the curve does not jump.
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
  const SoundLayer& layer;
  std::vector<Filter> first, second;

  explicit Filters(const SoundLayer& l)
      : layer(l), first(l.filters.size()), second(l.filters.size()) {}

  void set(float t, float part, float hz, float strength) {
    for (size_t i = 0; i < first.size(); ++i) {
      const FilterSetting& f = layer.filters[i];
      float corner = along(f.corner, f.sweep > 0 ? t / f.sweep : part);
      if (f.track > 0) corner *= std::pow(hz / 440, f.track);
      // Louder notes open low-pass filters: 12 dB more doubles the corner.
      if (f.keep == Keep::low) corner *= std::exp2(strength / 12);
      first[i].set(corner, f.q);
      if (f.steep) second[i].set(corner, f.q);
    }
  }
  void run(float* block) {
    for (size_t i = 0; i < first.size(); ++i) {
      const FilterSetting& f = layer.filters[i];
      for (int s = 0; s < STEP_SAMPLES; ++s) block[s] = first[i].run(block[s], f.keep);
      if (!f.steep) continue;
      for (int s = 0; s < STEP_SAMPLES; ++s) block[s] = second[i].run(block[s], f.keep);
    }
  }
};

// One of the voices that a layer plays a note with, each a little apart in pitch and place.
class Copy {
 public:
  // Members are set in the order of their declaration: tune_ needs place_, and source_ needs
  // tune_. Of 3 copies the places are -1, 0 and 1, so a spread of 10 puts them at -10, 0 and +10
  // cents.
  Copy(const SoundLayer& layer, const Note& note, int number, Random& chance)
      : layer_(layer),
        note_(note),
        length_(layer.length > 0 ? layer.length : note.length),
        place_(layer.copies > 1 ? 2 * float(number) / float(layer.copies - 1) - 1 : 0),
        tune_(layer.ratio * std::exp2((layer.cents + layer.spread * place_) / 1200)),
        vibrato_rate_(layer.vibrato_rate * (layer.copies > 1 ? chance.range(.9f, 1.1f) : 1)),
        vibrato_start_(layer.copies > 1 ? chance.unit() : 0),
        pitch_drift_(2.6f, chance),
        level_drift_(1.7f, chance),
        source_(layer, (layer.pitch.empty() ? note.hz : layer.pitch[0]) * tune_, chance),
        filters_(layer) {
    // Neighbours in pitch stand on different sides.
    float side = std::clamp(layer.pan + layer.width * (number % 2 ? -place_ : place_), -1.f, 1.f);
    // Equal power: side 0 gives a turn of PI / 4 and a gain of about 1 on both sides, side -1
    // gives 1.41 left and 0 right.
    float turn = PI / 4 * (side + 1);
    float loud = layer.level * gain_of(note.strength) / std::sqrt(float(layer.copies));
    left_ = loud * std::cos(turn) * 1.4142f;
    right_ = loud * std::sin(turn) * 1.4142f;
  }

  void add_to(Wave& out, size_t to, size_t samples) {
    constexpr size_t FADE_SAMPLES = 5 * RATE / 1000;
    float block[STEP_SAMPLES], level = 0;
    for (size_t i = 0; i < samples; i += STEP_SAMPLES) {
      float t = float(i) / RATE, part = t / length_;
      float grown = 1 + layer_.swell * std::min(1.f, length_) * std::sin(PI * std::min(part, 1.f));
      fill(block, t, part, grown);
      // The level ramps in a straight line to its value at the block's end, as a jump at each
      // block would be heard.
      float slope = (level_after(t) * grown - level) / STEP_SAMPLES;
      for (size_t s = 0, n = std::min(size_t(STEP_SAMPLES), samples - i); s < n; ++s) {
        float now = level + slope * float(s);
        // The last 5 ms fade out, since an exponential fall never reaches 0.
        if (i + s + FADE_SAMPLES > samples) now *= float(samples - i - s) / float(FADE_SAMPLES);
        out.left[to] += block[s] * now * left_;
        out.right[to] += block[s] * now * right_;
        // What rings past the end of the loop goes on at its start.
        if (++to == out.size()) to = 0;
      }
      level += slope * STEP_SAMPLES;
    }
  }

 private:
  void fill(float* block, float t, float part, float grown) {
    float hz = layer_.pitch.empty() ? note_.hz : along(layer_.pitch, part);
    // Slides from note_.from to hz in 70 ms, evenly in octaves: from 220 to 440 Hz it passes 311
    // Hz after 35 ms.
    if (note_.from > 0) hz *= std::pow(note_.from / hz, std::max(0.f, 1 - t / .07f));
    source_.fill(block, hz * tune_ * std::exp2(bend_at(t)), t, part);
    if (layer_.drive > 0) {
      // A drive of 1 makes squash 4: quiet samples get twice as loud, and peaks stay within 1 / 2.
      float squash = 1 + 3 * layer_.drive;
      for (int s = 0; s < STEP_SAMPLES; ++s)
        block[s] = std::tanh(block[s] * squash) / std::sqrt(squash);
    }
    filters_.set(t, part, hz, note_.strength + 3 * decibels_of(grown));
    filters_.run(block);
  }

  // In octaves.
  float bend_at(float t) {
    float bend = layer_.drift_cents * pitch_drift_.step(float(STEP_SAMPLES) / RATE) / 1200;
    if (layer_.vibrato_depth == 0) return bend;
    float begun = std::clamp((t - layer_.vibrato_delay) / .15f, 0.f, 1.f);
    return bend +
           layer_.vibrato_depth / 12 * begun * std::sin(TAU * (vibrato_rate_ * t + vibrato_start_));
  }

  float level_after(float t) {
    float level = level_at(layer_, t + float(STEP_SAMPLES) / RATE, length_);
    level *= 1 + layer_.drift_level * level_drift_.step(float(STEP_SAMPLES) / RATE);
    if (layer_.tremolo_depth > 0)
      level *= 1 - layer_.tremolo_depth * (.5f - .5f * std::cos(TAU * layer_.tremolo_rate * t));
    return level;
  }

  const SoundLayer& layer_;
  const Note& note_;
  float length_;
  float place_;  // among the copies, -1 to 1
  float tune_, vibrato_rate_, vibrato_start_;
  Wander pitch_drift_, level_drift_;
  Source source_;
  Filters filters_;
  float left_, right_;
};

}  // namespace

size_t samples_of(const SoundLayer& layer, const Note& note) {
  float seconds = (layer.length > 0 ? layer.length : note.length) + layer.release;
  // Without a sustain the note can end after 1.3 decays, where the fall has reached about -56 dB.
  if (layer.sustain == 0)
    seconds = std::min(seconds, layer.attack + layer.hold + 1.3f * layer.decay);
  // At least 6 ms, which is longer than the 5 ms fade in add_to.
  return size_t(std::max(seconds, .006f) * RATE);
}

void play(const SoundLayer& layer, const Note& note, Random& chance, Wave& out, size_t at) {
  for (int copy = 0; copy < layer.copies; ++copy)
    Copy(layer, note, copy, chance).add_to(out, at % out.size(), samples_of(layer, note));
}
