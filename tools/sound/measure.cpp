/*
 * Measures loudness, peaks and the seam of a loop without changing the wave it is given. Loudness
 * goes through two ear filters into overlapping windows of mean power; `loudness` averages the
 * windows that are loud enough, and `loudest` takes the highest one. The band functions return
 * filtered copies, to be measured in turn by the caller.
 */
#include "sound/measure.h"

#include <array>
#include <numeric>

#include "sound/filter.h"

namespace {

// Keeps its past in z1 and z2, so each side of a wave needs a fresh one.
struct Biquad {
  double b0, b1, b2, a1, a2;
  double z1 = 0, z2 = 0;

  double run(double in) {
    double out = b0 * in + z1;
    z1 = b1 * in - a1 * out + z2;
    z2 = b2 * in - a2 * out;
    return out;
  }
};

// The two filters of ITU-R BS.1770, for the acoustics of a head and the low sensitivity to bass.
Biquad head() {
  // The coefficients are worked out from RATE, since the tables of the standard hold for one
  // sample rate only.
  double k = std::tan(M_PI * 1681.974450955533 / RATE), q = .7071752369554196;
  double high = std::pow(10, 3.999843853973347 / 20), band = std::pow(high, .4996667741545416);
  double a0 = 1 + k / q + k * k;
  return {(high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0,
          (high - band * k / q + k * k) / a0, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
}

Biquad ears() {
  double k = std::tan(M_PI * 38.13547087602444 / RATE), q = .5003270373238773;
  double a0 = 1 + k / q + k * k;
  return {1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
}

// Four poles: what is an octave off is 24 dB softer.
Wave cut(Wave wave, float corner, Keep keep) {
  for (std::vector<float>* side : {&wave.left, &wave.right}) {
    // These two q values together make a Butterworth filter of fourth order: flat in the band and
    // 3 dB down at the corner.
    Filter first, second;
    first.set(corner, .541f);
    second.set(corner, 1.307f);
    for (float& s : *side) s = second.run(first.run(s, keep), keep);
  }
  return wave;
}

// Keeps the logarithm finite: a power of 0 gives about -120.7 LUFS.
constexpr double SILENCE = 1e-12;

double lufs(double power) {
  return -.691 + 10 * std::log10(power + SILENCE);
}

// The power as it is heard, of windows that begin every quarter of their length.
std::vector<double> heard(const Wave& wave, float window) {
  size_t hop = size_t(window * RATE / 4);
  // The four spare quarters take the unfinished last hop and leave at least one window for even
  // the shortest wave, so `loudest` always has a maximum to find.
  std::vector<double> quarters(wave.size() / hop + 4);
  for (const std::vector<float>* side : {&wave.left, &wave.right}) {
    Biquad first = head(), second = ears();
    for (size_t i = 0; i < side->size(); ++i) {
      double s = second.run(first.run(double((*side)[i])));
      // Divided by the length of a whole window, so that four quarters simply add up to its mean
      // power. The two sides are summed, not averaged.
      quarters[i / hop] += s * s / double(4 * hop);
    }
  }
  std::vector<double> windows;
  for (size_t i = 0; i + 3 < quarters.size(); ++i)
    windows.push_back(std::accumulate(&quarters[i], &quarters[i] + 4, 0.));
  return windows;
}

double mean_above(const std::vector<double>& windows, double least) {
  double sum = 0, count = 0;
  for (double power : windows) {
    if (lufs(power) <= least) continue;
    sum += power;
    ++count;
  }
  return count > 0 ? sum / count : 0;
}

}  // namespace

float loudness(const Wave& wave) {
  std::vector<double> windows = heard(wave, .4f);
  // Gates twice: the mean of all windows above -70 sets the second limit, 10 below it. If that
  // mean is -20, windows at -30 or less no longer count.
  return float(lufs(mean_above(windows, lufs(mean_above(windows, -70)) - 10)));
}

float loudest(const Wave& wave) {
  std::vector<double> windows = heard(wave, .125f);
  return float(lufs(*std::max_element(windows.begin(), windows.end())));
}

float true_peak(const Wave& wave) {
  constexpr int OVERSAMPLING = 4, REACH = 6;
  std::array<std::array<float, 2 * REACH>, OVERSAMPLING> weights{};
  // Phase 0 would be the samples themselves, which are compared directly; without it x is never 0
  // and the division holds.
  for (int phase = 1; phase < OVERSAMPLING; ++phase)
    for (int i = 0; i < 2 * REACH; ++i) {
      float x = float(i - REACH + 1) - float(phase) / OVERSAMPLING;
      weights[size_t(phase)][size_t(i)] =
          std::sin(PI * x) / (PI * x) * (.5f + .5f * std::cos(PI * x / REACH));
    }
  float peak = 0;
  for (const std::vector<float>* side : {&wave.left, &wave.right}) {
    // Goes first, so that `peak` is already high when the test below decides which places to skip.
    for (float s : *side) peak = std::max(peak, std::abs(s));
    for (size_t at = 0; at + 2 * REACH <= side->size(); ++at) {
      // The interpolated points lie between s[5] and s[6], with six samples on either side.
      const float* s = side->data() + at;
      // Peaks between samples can only be near a high sample.
      if (std::max(std::abs(s[REACH - 1]), std::abs(s[REACH])) < .6f * peak) continue;
      for (size_t phase = 1; phase < OVERSAMPLING; ++phase)
        peak = std::max(peak,
                        std::abs(std::inner_product(s, s + 2 * REACH, weights[phase].data(), 0.f)));
    }
  }
  return decibels_of(peak);
}

Wave on_phone(const Wave& wave) {
  return cut(wave, 480, Keep::high);
}

Wave around_tunes(const Wave& wave) {
  return cut(cut(wave, 315, Keep::high), 1250, Keep::low);
}

float seam(const Wave& loop) {
  float worst = 0;
  for (const std::vector<float>* side : {&loop.left, &loop.right}) {
    std::vector<float> steps(side->size() - 1);
    for (size_t i = 0; i < steps.size(); ++i) steps[i] = std::abs((*side)[i + 1] - (*side)[i]);
    auto rare = steps.begin() + long(steps.size() * 99 / 100);
    std::nth_element(steps.begin(), rare, steps.end());
    // The lower bound avoids a division by zero where nearly all steps are 0.
    worst = std::max(worst, std::abs(side->front() - side->back()) / std::max(*rare, 1e-6f));
  }
  return worst;
}
