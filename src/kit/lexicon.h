#pragma once

// The lexicon: explanations of everything in the game, in eight tabs, as far as the player has
// discovered it. All its texts are already translated. How a screen uses it:
//
//   title_of(tab), picture_of(tab)                       of each of its tabs
//   auto entries = lexicon_entries(tab);                 when a tab is shown
//   auto listed = listed_entries(entries, type, text);   at each letter of the search, each filter
//   count_of_entries(tab, entries, listed.size())        "8 / 51"

#include <string>
#include <vector>

#include "engine/format.h"
#include "engine/picture.h"
#include "kit/icons.h"

enum class LexiconTab : uint8_t { move, fusion, item, status, ability, power, ware, topic };
constexpr int LEXICON_TAB_COUNT = 8;

// One of these, or nothing.
struct LexiconPicture {
  const Icon* icon = nullptr;
  int species = 0;
  PictureId painting = NO_PICTURE;
};

struct LexiconEntry {
  std::string name, text;
  LexiconPicture picture = {};
  std::string subtitle = {};
  Colour colour = {};      // of the subtitle; goods have it as their frame
  Type type = Type::none;  // for the filter
  bool found = true;       // otherwise it is dimmed

  struct Figure {
    std::string name, value;
  };
  std::vector<Figure> figures = {};
  struct Link {
    const Icon* icon;
    std::string name;
  };
  std::vector<Link> chain = {};  // evolutions of a move; or two moves and what they fuse into
};

std::string_view id_of(LexiconTab tab);
std::string_view title_of(LexiconTab tab);  // to be translated
LexiconPicture picture_of(LexiconTab tab);
bool has_types(LexiconTab tab);  // its entries can be filtered by type

std::vector<LexiconEntry> lexicon_entries(LexiconTab tab);
// Indices of the entries that have this type, unless it is `none`, and this text in their name.
std::vector<int> listed_entries(const std::vector<LexiconEntry>& entries, Type type,
                                std::string_view text);
// How many were found, or how many are listed while a filter is on.
Filled count_of_entries(LexiconTab tab, const std::vector<LexiconEntry>& entries, size_t listed);
