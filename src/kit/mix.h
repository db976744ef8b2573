#pragma once

// Audio mixing rules: which sounds play, at which pitch and how loud. It plays nothing itself.

#include <array>
#include <optional>

#include "content/enum_array.h"
#include "engine/random.h"
#include "kit/sounds.h"

// Played many times a second in a fight: hits, shots, experience.
bool is_frequent(Sfx sfx);

// Keeps many equal sounds from becoming noise: they are spaced out, vary in pitch, and get softer
// the more there are.
class SoundLimiter {
 public:
  struct Sound {
    float gain = 1, pitch = 1;
  };
  // `now` in seconds; nothing if it comes too soon after the last one.
  std::optional<Sound> next(Sfx sfx, double now);

 private:
  struct Crowd {
    double last = -1e3;
    float size = 0;  // recent sounds, fading over time
  };
  EnumArray<Sfx, Crowd, SFX_COUNT> crowds_;
  Random chance_;
};

// Experience that is picked up quickly climbs a semitone each time, up to two octaves.
class RisingPitch {
 public:
  float next_pitch(double now);

 private:
  int steps_ = 0;
  double last_ = -10;
};

constexpr float SILENT = -80, QUIET = -60;  // decibels
float decibels(float gain);
float gain(float decibels);

// Cross-fades music between two decks. A track that was interrupted by a boss resumes where it was.
class CrossFade {
 public:
  struct Deck {
    Music track = Music::none;
    float level = SILENT, target = SILENT, speed = 0;  // decibels, and how many of them a second
    float stops_in = 0;                                // seconds; 0: plays on
    double elapsed = 0;  // seconds since it began, not reset when it loops
  };

  void play(Music track, float level);  // in decibels
  void set_level(float level);          // of the current track, without a fade
  void step(float dt);
  Music wanted() const { return wanted_; }
  const Deck& deck(int i) const { return decks_[size_t(i)]; }

 private:
  std::array<Deck, 2> decks_;
  size_t now_ = 0;
  Music wanted_ = Music::none;
  Deck interrupted_;
};
