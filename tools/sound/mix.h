#pragma once

// Plays a score from its first to its last bar as one seamless loop.

#include "sound/score.h"
#include "sound/wave.h"

Wave play(const Score& score, const Voices& voices);
