#include "kit/mix.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float FADE_OUT = 0.7f, STOP = 0.75f, FADE_IN = 0.8f;  // seconds

// Sounds played many times a second in a fight.
struct Frequent {
  Sfx sfx;
  double gap;  // seconds
  bool tuned;  // has a fixed pitch, in tune with the music
};
// All shots share the entry of the first one.
constexpr Frequent FREQUENT[] = {{Sfx::hit, 0.045, false},  {Sfx::faint, 0.06, false},
                                 {Sfx::xp, 0.035, true},    {Sfx::coin, 0.05, true},
                                 {Sfx::grass, 0.07, false}, {Sfx::shot_melee, 0.07, false},
                                 {Sfx::hover, 0.04, true}};
constexpr float IN_THE_EAR = 0.25f;  // seconds
constexpr float ALONE = 1.1f;        // crowd size up to which sounds keep their volume
constexpr float OFF_PITCH = 0.06f;   // at most

const Frequent* find_frequent(Sfx sfx) {
  for (const Frequent& frequent : FREQUENT)
    if (frequent.sfx == std::min(sfx, Sfx::shot_melee)) return &frequent;
  return nullptr;
}

void fade(CrossFade::Deck& deck, float to, float seconds) {
  deck.to = to;
  deck.speed = std::abs(to - deck.level) / seconds;
}

}  // namespace

bool is_frequent(Sfx sfx) {
  return find_frequent(sfx);
}

std::optional<Crowds::Sound> Crowds::next(Sfx sfx, double now) {
  const Frequent* frequent = find_frequent(sfx);
  if (!frequent) return Sound{};
  Crowd& crowd = crowds_[frequent->sfx];
  double since = now - crowd.last;
  if (since < frequent->gap - 1e-6) return {};  // tolerance for rounding errors
  crowd.last = now;
  crowd.size = 1 + crowd.size * std::exp(-float(since) / IN_THE_EAR);
  Sound sound;
  sound.gain = 1 / std::sqrt(crowd.size);
  if (crowd.size > ALONE && !frequent->tuned)
    sound.pitch = chance_.range(1 - OFF_PITCH, 1 + OFF_PITCH);
  return sound;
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
  bool goes_on = wanted_ == Music::boss && track == interrupted_.track;
  wanted_ = track;
  Deck& before = decks_[now_];
  if (track == Music::boss) interrupted_ = before;
  if (before.track != Music::none) {
    fade(before, QUIET, FADE_OUT);
    before.stops_in = STOP;
  }
  // A deck that is still fading out continues unless it is needed again.
  if (track == Music::none) return;
  now_ = 1 - now_;
  bool at_once = track == Music::halloween;
  Deck& deck = decks_[now_];
  deck = {track, at_once ? full : QUIET};
  if (goes_on) deck.at = interrupted_.at;
  fade(deck, full, FADE_IN);
}

void CrossFade::set_level(float full) {
  if (wanted_ != Music::none) decks_[now_].level = decks_[now_].to = full;
}

void CrossFade::step(float dt) {
  for (Deck& deck : decks_) {
    deck.at += double(dt);
    deck.level = toward(deck.level, deck.to, deck.speed * dt);
    if (deck.stops_in > 0 && (deck.stops_in -= dt) <= 0) deck = {};
  }
}
