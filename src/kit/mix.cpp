/*
 * Thins out sounds that repeat quickly and moves music between two decks. A sound gets back a gain
 * and pitch, or nothing if it comes too soon, judged by times that the caller passes in. A music
 * change only sets targets and speeds, which `step` then follows, so fades advance only as long as
 * it is called.
 */
#include "kit/mix.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float FADE_OUT_SECONDS = 0.7f, STOP_DELAY = 0.75f, FADE_IN_SECONDS = 0.8f;

// Sounds played many times a second in a fight.
struct Frequent {
  Sfx sfx;
  double min_interval;  // seconds
  bool tuned;           // has a fixed pitch, in tune with the music
};
// All shots share the entry of the first one.
constexpr Frequent FREQUENT[] = {{Sfx::hit, 0.045, false},  {Sfx::faint, 0.06, false},
                                 {Sfx::xp, 0.035, true},    {Sfx::coin, 0.05, true},
                                 {Sfx::grass, 0.07, false}, {Sfx::shot_melee, 0.07, false},
                                 {Sfx::hover, 0.04, true}};
constexpr float CROWD_FADE_SECONDS = 0.25f;
constexpr float VARIED_CROWD_SIZE = 1.1f;  // above it, sounds vary in pitch
constexpr float MAX_PITCH_OFFSET = 0.06f;

const Frequent* find_frequent(Sfx sfx) {
  const Sfx listed = is_shot(sfx) ? Sfx::shot_melee : sfx;
  for (const Frequent& frequent : FREQUENT)
    if (frequent.sfx == listed) return &frequent;
  return nullptr;
}

void fade(CrossFade::Deck& deck, float target, float seconds) {
  deck.target = target;
  deck.speed = std::abs(target - deck.level) / seconds;
}

}  // namespace

bool is_frequent(Sfx sfx) {
  return find_frequent(sfx);
}

std::optional<SoundLimiter::Sound> SoundLimiter::next(Sfx sfx, double now) {
  const Frequent* frequent = find_frequent(sfx);
  if (!frequent) return Sound{};
  Crowd& crowd = crowds_[frequent->sfx];
  double since = now - crowd.last;
  if (since < frequent->min_interval - 1e-6) return {};  // tolerance for rounding errors
  crowd.last = now;
  // Each sound adds 1 to what is left of the earlier ones. Hits every 0.045 s settle at a size of
  // about 6.1, so each has a gain of about 0.41. Rejected sounds have returned before this and
  // leave the crowd as it was.
  crowd.size = 1 + crowd.size * std::exp(-float(since) / CROWD_FADE_SECONDS);
  Sound sound;
  sound.gain = 1 / std::sqrt(crowd.size);
  if (crowd.size > VARIED_CROWD_SIZE && !frequent->tuned)
    sound.pitch = chance_.range(1 - MAX_PITCH_OFFSET, 1 + MAX_PITCH_OFFSET);
  return sound;
}

float RisingPitch::next_pitch(double now) {
  steps_ = now - last_ < 0.45 ? std::min(steps_ + 1, 24) : 0;
  last_ = now;
  return std::exp2(float(steps_) / 12);
}

float decibels(float gain) {
  // The floor of 0.0001 is exactly -80 dB, so no audible gain falls below `SILENT`.
  return gain > 0 ? 20 * std::log10(std::max(gain, 0.0001f)) : SILENT;
}

float gain(float decibels) {
  return decibels <= SILENT ? 0 : std::pow(10.f, decibels / 20);
}

void CrossFade::play(Music track, float level) {
  if (track == wanted_) return;
  // Has to be worked out before `wanted_` changes: only a direct return from the boss resumes the
  // track.
  bool goes_on = wanted_ == Music::boss && track == interrupted_.track;
  wanted_ = track;
  Deck& before = decks_[now_];
  if (track == Music::boss) interrupted_ = before;
  if (before.track != Music::none) {
    fade(before, QUIET, FADE_OUT_SECONDS);
    // Slightly longer than the fade, so the deck has reached `QUIET` before `step` clears it.
    before.stops_in = STOP_DELAY;
  }
  // A deck that is still fading out continues unless it is needed again.
  if (track == Music::none) return;
  now_ = 1 - now_;
  bool at_once = track == Music::halloween;
  Deck& deck = decks_[now_];
  deck = {track, at_once ? level : QUIET};
  if (goes_on) deck.elapsed = interrupted_.elapsed;
  fade(deck, level, FADE_IN_SECONDS);
}

void CrossFade::set_level(float level) {
  // Setting the target too ends a fade-in that is still running.
  if (wanted_ != Music::none) decks_[now_].level = decks_[now_].target = level;
}

void CrossFade::step(float dt) {
  for (Deck& deck : decks_) {
    deck.elapsed += double(dt);
    deck.level = toward(deck.level, deck.target, deck.speed * dt);
    if (deck.stops_in > 0 && (deck.stops_in -= dt) <= 0) deck = {};
  }
}
