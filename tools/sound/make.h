#pragma once

// Writes the files that the game plays. It refuses what players would dislike: clicks where a loop
// begins anew, and effects that are gone on a phone.

#include <string>

// One sfx_NAME.ogg in `folder` for each effect of the text.
void make_effects(const std::string& path, const std::string& folder);
// The score as a loop.
void make_music(const std::string& voices, const std::string& score, const std::string& file);
