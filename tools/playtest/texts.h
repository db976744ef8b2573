#pragma once

// Which of the game's texts a language lacks. The texts stand in the sources: whatever reads like
// words for players is one, wherever it is written.

#include <set>
#include <string>
#include <string_view>
#include <vector>

// All texts of one source file. A lone word in lower case is an id, unless it is given to `t` or
// becomes a caption. What goes to the error stream is for developers, and so is the statement,
// function or table after a comment that says "not translated"; one that begins with "All that
// follows" holds for the rest of its file. Whatever is `known` to be a text is one, too.
void collect_texts(std::string_view source, std::set<std::string>& into,
                   const std::set<std::string>& known = {});
// Of the checkout that the program was built from, with what the page for phones says itself. The
// game's earlier revisions speak Spanish and English only.
std::set<std::string> game_texts(std::string_view language);

struct TextGaps {
  std::vector<std::string> missing;
  std::vector<std::string> unused;     // no source says it, or it needs no translation
  std::vector<std::string> different;  // asks for other numbers or names than its source
  std::vector<std::string> figures;    // lacks a number that stands in its source
  bool none() const;
};
// A language close to Spanish has only what differs from it.
TextGaps gaps_of(const std::set<std::string>& texts, const std::string& translations,
                 bool close_to_spanish = false);
TextGaps gaps_of_language(const std::string& code);  // all texts, when nobody has begun with it

void print(const TextGaps& gaps);
