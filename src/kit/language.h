#pragma once

// Says the game's texts in the player's language. In the code they are written in Spanish, also in
// tables; they are translated where they are shown. Captions of controls are translated by
// themselves.

#include <string>
#include <string_view>

#include "content/languages.h"
#include "engine/by_name.h"
#include "engine/format.h"

// What the settings say, or English when that is none of these.
std::string_view language();
void set_language(std::string_view code);
void apply_language();  // as the settings say; all that is on the screen follows

// The text itself when it has no translation. Good until the language changes.
std::string_view t(std::string_view text);
// Names that stand together, as "Lluvia + Trueno": one by one.
Filled t_each(std::string_view names);

// Reads a file such as data/lang_en.json. What is broken is left out, and named on the error
// stream: also a translation that can't be filled like its source.
ByName<std::string> read_translations(const std::string& json);
