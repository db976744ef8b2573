#include "sound/master.h"

#include <array>

#include "sound/filter.h"
#include "sound/measure.h"
#include "sound/space.h"

namespace {

// Music stays 5 dB under the top: the room above belongs to the effects.
constexpr float MUSIC_CEILING = -5, EFFECT_CEILING = -4.5f;

struct Band {
  float hz;
  float level;  // decibels against the band at 800 Hz, as most recorded music has it
};
constexpr std::array<Band, 9> BANDS = {{{50, 5.5f},
                                        {100, 5},
                                        {200, 4},
                                        {400, 3},
                                        {800, 0},
                                        {1600, -2.5f},
                                        {3200, -5.5f},
                                        {6400, -9.5f},
                                        {12000, -15.5f}}};

float power_in(const Wave& wave, float hz) {
  Filter first, second;
  first.set(hz, 1.4f);
  second.set(hz, 1.4f);
  double power = 1e-12;
  for (size_t i = 0; i < wave.size(); ++i) {
    float middle = (wave.left[i] + wave.right[i]) / 2;
    float band = second.run(first.run(middle, Keep::band), Keep::band);
    power += double(band * band);
  }
  return float(10 * std::log10(power / double(wave.size())));
}

struct Tone {
  std::array<std::array<Filter, BANDS.size()>, 2> filters;
  std::array<float, BANDS.size()> gains{};

  void run(float& left, float& right) {
    for (size_t i = 0; i < BANDS.size(); ++i) {
      left = filters[0][i].bell(left, gains[i]);
      right = filters[1][i].bell(right, gains[i]);
    }
  }
};

// Goes most of the way to the usual balance, so that each track keeps a colour of its own.
void balance(Wave& loop, float bright) {
  std::array<float, BANDS.size()> off;
  float mean = 0;
  for (size_t i = 0; i < BANDS.size(); ++i) {
    float wanted = BANDS[i].level + bright * (float(i) - 4);
    off[i] = wanted - power_in(loop, BANDS[i].hz);
    mean += off[i] / float(BANDS.size());
  }
  Tone tone;
  for (size_t i = 0; i < BANDS.size(); ++i) {
    tone.gains[i] = gain_of(std::clamp(.8f * (off[i] - mean), -6.f, 6.f));
    for (auto& side : tone.filters) side[i].set(BANDS[i].hz, .9f);
  }
  run_round(tone, loop, .5f);
}

// Cuts what no loudspeaker plays, and spreads the sides where ears can tell them.
struct Spread {
  std::array<Filter, 2> rumble;
  Filter lows;

  Spread() {
    for (Filter& f : rumble) f.set(32);
    lows.set(220);
  }
  void run(float& left, float& right) {
    left = rumble[0].run(left, Keep::high);
    right = rumble[1].run(right, Keep::high);
    float middle = (left + right) / 2, side = 1.5f * lows.run((left - right) / 2, Keep::high);
    left = middle + side;
    right = middle - side;
  }
};

float highest(const std::vector<float>& side) {
  float peak = 0;
  for (float s : side) peak = std::max(peak, std::abs(s));
  return peak;
}

// The limiter reduces the loudness a little, which the next pass corrects.
void bring_to(Wave& wave, float loud, float ceiling, float (*measure)(const Wave&)) {
  for (int round = 0; round < 5; ++round) {
    float missing = loud - measure(wave);
    if (round > 0 && std::abs(missing) < .05f) return;
    wave.scale(gain_of(missing));
    limit(wave, ceiling);
  }
}

}  // namespace

void limit(Wave& wave, float ceiling) {
  size_t n = wave.size();
  float top = gain_of(ceiling);
  if (highest(wave.left) <= top && highest(wave.right) <= top) return;
  std::vector<float> gain(n);
  for (size_t i = 0; i < n; ++i)
    gain[i] = std::min(1.f, top / std::max({std::abs(wave.left[i]), std::abs(wave.right[i]), top}));
  // Processes the loop twice, so that its end is adjusted to its start.
  const float slow = 1 - std::exp(-1 / (.08f * RATE)), quick = 1 - std::exp(-1 / (.001f * RATE));
  float held = 1;
  auto hold = [&held](float& wanted, float back) {
    wanted = held = std::min(wanted, held + back * (1 - held));
  };
  for (int round = 0; round < 2; ++round)
    for (size_t i = 0; i < n; ++i) hold(gain[i], slow);
  for (int round = 0; round < 2; ++round)
    for (size_t i = n; i-- > 0;) hold(gain[i], quick);
  for (size_t i = 0; i < n; ++i) {
    wave.left[i] *= gain[i];
    wave.right[i] *= gain[i];
  }
}

void master_track(Wave& loop, float bright, float loud) {
  Spread spread;
  run_round(spread, loop, .5f);
  balance(loop, bright);
  bring_to(loop, loud, MUSIC_CEILING, loudness);
}

void master_effect(Wave& wave, float loud) {
  bring_to(wave, loud, EFFECT_CEILING, loudest);
}
