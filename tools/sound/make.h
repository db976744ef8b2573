#pragma once

// Writes the audio files of the game. It rejects loops with a click at their start, and effects
// that can't be heard on a phone's speaker.

#include <string>

// One sfx_NAME.ogg in `folder` for each effect of the text.
void make_effects(const std::string& path, const std::string& folder);
// The score as a loop.
void make_music(const std::string& voices, const std::string& score, const std::string& file);
