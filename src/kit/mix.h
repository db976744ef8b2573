#pragma once

// What may sound, how high and how loud: the rules behind the game's sounds, without a loudspeaker.

#include <array>
#include <optional>

#include "content/enum_array.h"
#include "engine/random.h"
#include "kit/sounds.h"

// Heard many times a second in a fight: hits, shots, experience.
bool is_frequent(Sfx sfx);

// Many hits at once are one noise: equal effects keep a short distance, each sounds a little
// different, and the more there are the softer they get.
class Crowds {
 public:
  struct Sound {
    float gain = 1, pitch = 1;
  };
  std::optional<Sound> next(Sfx sfx, double now);  // in seconds; nothing when it comes too soon

 private:
  struct Crowd {
    double last = -1e3;
    float size = 0;  // how many are still in the ear
  };
  EnumArray<Sfx, Crowd, SFX_COUNT> crowds_;
  Random chance_;
};

// Experience that is picked up quickly climbs a semitone each time, up to two octaves.
class Climb {
 public:
  float next_pitch(double now);

 private:
  int steps_ = 0;
  double last_ = -10;
};

constexpr float SILENT = -80, QUIET = -60;  // decibels
float decibels(float gain);
float gain(float decibels);

// Two decks: on one a track begins while the other one's fades away. What a boss has interrupted
// goes on where it was.
class CrossFade {
 public:
  struct Deck {
    Music track = Music::none;
    float level = SILENT, to = SILENT, speed = 0;  // decibels, and how many of them a second
    float stops_in = 0;                            // seconds; 0: plays on
    double at = 0;                                 // seconds into the track, counted on in loops
  };

  // `full` is the level at which the track stays.
  void play(Music track, float full);
  void set_level(float full);  // of the present track, at once
  void step(float dt);
  Music wanted() const { return wanted_; }
  const Deck& deck(int i) const { return decks_[size_t(i)]; }

 private:
  std::array<Deck, 2> decks_;
  size_t now_ = 0;
  Music wanted_ = Music::none;
  Deck interrupted_;
};
