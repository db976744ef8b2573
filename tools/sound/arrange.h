#pragma once

// Turns the bars of a score into timed notes: resolves chords, and adds phrasing and accents.

#include <vector>

#include "sound/score.h"

struct PlayedNote {
  float at = 0, length = 0;  // seconds
  float note = 60;           // semitones, C4 is 60
  float from = 0;            // the note that it slides in from; 0: none
  float strength = 0;        // decibels
  const Voice* drum = nullptr;
};

float seconds_of(const Score& score);  // the whole loop
std::vector<PlayedNote> arrange(const Score& score, const Part& part, const Voices& voices);
