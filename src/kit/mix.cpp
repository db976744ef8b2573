#include "kit/mix.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float FADE_OUT = 0.7f, STOP = 0.75f, FADE_IN = 0.8f;  // seconds

struct Gap {
  Sfx sfx;
  double seconds;
};
// All shots are one noise: that of the first of them.
constexpr Gap GAPS[] = {{Sfx::hit, 0.045}, {Sfx::faint, 0.06}, {Sfx::xp, 0.035},
                        {Sfx::coin, 0.05}, {Sfx::grass, 0.07}, {Sfx::shot_melee, 0.07},
                        {Sfx::hover, 0.04}};

void fade(CrossFade::Deck& deck, float to, float seconds) {
  deck.to = to;
  deck.speed = std::abs(to - deck.level) / seconds;
}

}  // namespace

bool Gaps::pass(Sfx sfx, double now) {
  sfx = std::min(sfx, Sfx::shot_melee);
  double& free_at = free_at_[size_t(sfx)];
  if (now < free_at) return false;
  for (const Gap& gap : GAPS)
    if (gap.sfx == sfx) free_at = now + gap.seconds - 1e-6;  // frame times add up with tiny errors
  return true;
}

float Climb::next_pitch(double now) {
  steps_ = now - last_ < 0.45 ? std::min(steps_ + 1, 24) : 0;
  last_ = now;
  return std::exp2(float(steps_) / 12);
}

float decibels(float gain) {
  return gain > 0 ? 20 * std::log10(std::max(gain, 0.0001f)) : SILENT;
}

float gain(float decibels) {
  return decibels <= SILENT ? 0 : std::pow(10.f, decibels / 20);
}

void CrossFade::play(Music track, float full) {
  if (track == wanted_) return;
  wanted_ = track;
  Deck& before = decks_[now_];
  if (before.track != Music::none) {
    fade(before, QUIET, FADE_OUT);
    before.stops_in = STOP;
  }
  // A deck that was still fading away keeps doing so unless it is needed again.
  if (track == Music::none) return;
  now_ = 1 - now_;
  bool at_once = track == Music::halloween;
  Deck& deck = decks_[now_];
  deck = {track, at_once ? full : QUIET};
  fade(deck, full, FADE_IN);
}

void CrossFade::set_level(float full) {
  if (wanted_ != Music::none) decks_[now_].level = decks_[now_].to = full;
}

void CrossFade::step(float dt) {
  for (Deck& deck : decks_) {
    deck.level = toward(deck.level, deck.to, deck.speed * dt);
    if (deck.stops_in > 0 && (deck.stops_in -= dt) <= 0) deck = {};
  }
}
