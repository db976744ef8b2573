#pragma once

// Ears for a build that has none: how loud people find a sound, and what a phone leaves of it.

#include "sound/wave.h"

// As broadcasters measure it (LUFS), without the silent and the quietest stretches.
float loudness(const Wave& wave);
// The same measure, of the loudest eighth of a second.
float loudest(const Wave& wave);
// The highest peak in decibels, also between the samples.
float true_peak(const Wave& wave);
// What is left when all below 480 Hz is gone, as from a phone's loudspeaker.
Wave on_phone(const Wave& wave);
// What lies between 315 and 1250 Hz, where the tunes are.
Wave around_tunes(const Wave& wave);
// The step from the last sample to the first, measured in steps that only one sample in a hundred
// takes. Above 1 it may click.
float seam(const Wave& loop);
