#pragma once

// Ogg Vorbis files, the same bytes for the same sound.

#include <string>

#include "sound/wave.h"

// With one channel when both sides are alike. `quality` from -0.1 to 1.
std::string write_ogg(const Wave& wave, float quality);
// Empty when the bytes cannot be played.
Wave read_ogg(const std::string& bytes);
