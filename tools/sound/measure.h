#pragma once

// Measures the perceived loudness of sounds, also on a phone's speaker, for automatic checks.

#include "sound/wave.h"

// As broadcasters measure it (LUFS), without the silent and the quietest stretches.
float loudness(const Wave& wave);
// The same measure, of the loudest eighth of a second.
float loudest(const Wave& wave);
// The highest peak in decibels, also between the samples.
float true_peak(const Wave& wave);
// The loudness above 480 Hz, as on a phone's speaker.
Wave on_phone(const Wave& wave);
// The loudness between 315 and 1250 Hz, the range of melodies.
Wave around_tunes(const Wave& wave);
// The step from the last sample to the first, measured in steps that only one sample in a hundred
// takes. Above 1 it may click.
float seam(const Wave& loop);
