#pragma once

// The layers of instruments and effects. Each has one oscillator or noise source, an envelope, and
// filters. data/sound/README.md explains the settings.

#include <array>
#include <string>
#include <vector>

#include "engine/random.h"
#include "sound/filter.h"
#include "sound/text.h"
#include "sound/wave.h"

using Path = std::vector<float>;  // values that are passed through in equal times

// In equal ratios, as pitch is heard. `t` runs from 0 to 1.
float along(const Path& path, float t);

struct FilterSetting {
  Keep keep = Keep::low;
  Path corner;
  float q = .707f;
  bool steep = false;
  float sweep = 0;  // seconds; 0: over the whole sound
  float track = 0;  // how far the corner follows the note: 1 wholly
};

struct SoundLayer {
  enum class Source { saw, tri, pulse, sine, pluck, noise } source = Source::sine;
  float level = 1, pan = 0;

  // Effects and drums have a time and a pitch of their own.
  float at = 0, length = 0;
  Path pitch;                // hertz; empty: the note that is played
  std::vector<float> notes;  // hertz, one after the other; 0 rests
  float every = 0, fade = 1;

  float ratio = 1, cents = 0;
  int copies = 1;
  float spread = 0, width = 0;  // of the copies: cents, and 0 to 1 to the sides
  float duty = .5f, duty_rate = 0, duty_depth = 0;
  float fm_ratio = 0, fm_index = 0, fm_decay = 0, fm_floor = 0;
  float ring = 1, damp = .3f;  // of the plucked string
  Path grit;                   // how often noise takes a new value

  float attack = .002f, hold = 0, decay = -1, sustain = -1, release = .02f;
  float vibrato_rate = 0, vibrato_depth = 0, vibrato_delay = 0;
  float tremolo_rate = 0, tremolo_depth = 0;
  float drift_cents = 0, drift_level = 0;  // each copy wanders by itself
  float swell = 0;                         // how much a long note grows in its middle
  std::vector<FilterSetting> filters;
  float drive = 0;
};

// Changes what the word says; false when it is no setting of a layer.
bool read_setting(SoundLayer& layer, const std::string& word, Line& line);
// `layer` holds what is common to all layers of a voice.
SoundLayer read_layer(SoundLayer layer, Line& line);

struct Note {
  float hz = 440;
  float length = 1;    // seconds until it is let go
  float strength = 0;  // decibels; what is played harder also sounds brighter
  float from = 0;      // hertz that it slides in from; 0: none
};

// How long a note sounds, with its dying away.
size_t samples_of(const SoundLayer& layer, const Note& note);
// Adds a note to what sounds from sample `at` on. What reaches over the end goes on at the
// beginning, as it will when a track is repeated.
void play(const SoundLayer& layer, const Note& note, Random& chance, Wave& out, size_t at);
