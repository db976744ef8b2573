#pragma once

// Mastering: equalization, loudness and a limiter.

#include "sound/wave.h"

// Limits all peaks to `ceiling` decibels. Looks ahead across the end of a loop.
void limit(Wave& wave, float ceiling);

constexpr float MUSIC_LOUDNESS = -16;  // LUFS, of the loudest tracks

// A whole track: the balance of lows and highs that music has, width and loudness. `bright` is
// added for each octave, in decibels.
void master_track(Wave& loop, float bright, float loud);
// An effect: `loud` is the loudness of its loudest moment.
void master_effect(Wave& wave, float loud);
