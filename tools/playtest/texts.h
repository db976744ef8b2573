#pragma once

// Finds missing translations. The game's texts are string literals in its sources; everything that
// looks like a text for players counts as one.

#include <set>
#include <string>
#include <string_view>
#include <vector>

// All texts of one source file. A single lower-case word is an id, unless it is passed to `t` or
// used as a caption. Output to the error stream doesn't count, nor does the statement, function or
// table after a comment that begins with "untranslated:"; one that begins with "untranslated from
// here on:" applies to the rest of its file. Literals in `known` always count.
void collect_texts(std::string_view source, std::set<std::string>& into,
                   const std::set<std::string>& known = {});
// All texts of the checkout that the program was built from, including those of the page for
// phones. The earlier revisions are left out: they only have Spanish and English.
std::set<std::string> game_texts(std::string_view language);

struct TextGaps {
  std::vector<std::string> missing;
  std::vector<std::string> unused;     // not found in any source, or needs no translation
  std::vector<std::string> different;  // has other placeholders than its source
  std::vector<std::string> figures;    // lacks a number of its source
  bool none() const;
};
// A variant of Spanish only lists the texts that differ.
TextGaps gaps_of(const std::set<std::string>& texts, const std::string& translations,
                 bool close_to_spanish = false);
TextGaps gaps_of_language(const std::string& code);  // all texts if the language has no file yet

void print(const TextGaps& gaps);
