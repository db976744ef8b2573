#pragma once

// A piece of music, parsed from data/sound/music. The README there explains the notation.

#include <map>
#include <string>
#include <vector>

#include "sound/master.h"
#include "sound/voice.h"

struct WrittenBar {
  std::string place;
  std::vector<std::string> words;
  int turn = 0;            // how often its groove has been played in a row before
  float from = 0, to = 0;  // decibels at its beginning and its end
  int up = 0;              // semitones, when it doubles another part
};
using Row = std::vector<WrittenBar>;

struct Part {
  std::string name, place;
  const Voice* voice = nullptr;  // none: the drums
  float mix = -10;               // loudness against the whole track
  float pan = 0, echo = 0, room = 0;
  float gate = .9f;           // the share of a note's time that sounds
  int low = 36, around = 64;  // the lowest bass note, the middle of chords
  float strum = 0, duck = 0, lowcut = 0;
};

struct Section {
  Row chords;
  std::map<std::string, Row> rows;
  float from = 0, to = 0;  // loudness of all parts
  int up = 0;              // semitones that everything is played higher
};

struct Score {
  std::string place;
  float loud = MUSIC_LOUDNESS;
  float tempo = 120;  // beats in a minute
  int beats = 4;      // in a bar
  float swing = 0, swing_unit = .5f;
  float room_seconds = 1.5f, room_bright = .5f;
  float echo_beats = 1, echo_feedback = .3f;
  float bright = 0;
  std::vector<Part> parts;
  std::map<std::string, Row> figures;
  // What each drum does in each bar: X loud, x, o soft, . nothing.
  std::map<std::string, std::map<std::string, std::vector<std::string>>> grooves;
  std::map<std::string, Section> sections;
  std::vector<std::string> form;
};

Score read_score(const std::string& path, const Voices& voices);
