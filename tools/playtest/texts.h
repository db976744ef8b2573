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
// follows" holds for the rest of its file.
void collect_texts(std::string_view source, std::set<std::string>& into);
std::set<std::string> game_texts();  // of the checkout that the program was built from

struct TextGaps {
  std::vector<std::string> missing;
  std::vector<std::string> different;  // asks for other numbers or names than its source
};
TextGaps gaps_of(const std::set<std::string>& texts, const std::string& translations);

// Lists them, and says whether there are none.
bool print_gaps(const std::string& language);
