#pragma once

// Notes and chords by their names.

#include <string>
#include <vector>

#include "sound/text.h"

// Notes are counted in semitones; C4 is 60.
float hz_of(float note);
std::string name_of(int note);
// "f#5", "Bb2". Without an octave number the one of the last note holds, which `octave` keeps.
int read_note(const std::string& word, int& octave, const Line& line);

struct Chord {
  std::vector<int> steps;  // semitones over the root, the root first
  int root = 0;            // 0 to 11, C is 0
  int bass = 0;

  // The tone that musicians call the third, fifth or seventh; the fifth when it has no such tone.
  int tone(int number) const;
};
Chord read_chord(const std::string& word, const Line& line);

// The chord's tones in close order near `middle`, so that each moves as little as it can from
// `last`.
std::vector<int> voicing(const Chord& chord, int middle, const std::vector<int>& last);
