#pragma once

// Translation of the game's texts. Code and tables hold the Spanish source text, which is
// translated where it is shown. Captions of controls are translated automatically.

#include <string>
#include <string_view>

#include "content/languages.h"
#include "engine/by_name.h"
#include "engine/format.h"

// The code of the chosen language, or "en" if the settings hold an unknown one.
std::string_view language();
void set_language(std::string_view code);
void apply_language();  // loads the chosen language; everything on the screen follows

// Returns the text itself if it has no translation. The result is valid until the language changes.
// A word that other languages translate differently in one place has a key of its own there: what
// follows "##" names the place and is never shown, as in t("Normal##ajuste").
std::string_view t(std::string_view text);
// Translates the parts of a list such as "Lluvia + Trueno" one by one.
Filled t_each(std::string_view names);

// Appends a sentence to others, after a space unless the language is written without.
void add_sentence(std::string& text, std::string_view sentence);

// Reads a file such as data/lang_en.json. Broken entries are skipped and reported on stderr, also
// translations whose placeholders differ from those of the source.
ByName<std::string> read_translations(const std::string& json);
