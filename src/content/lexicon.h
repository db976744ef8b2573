#pragma once

// Lexicon texts that aren't in the tables of moves, items and abilities. All are to be translated.
// kit/lexicon.h builds the entries for the screen.

#include <array>
#include <span>
#include <string_view>

#include "content/boosts.h"

// Pictures have the names of kit/icons.h, or are paintings: "lexn_altar".
struct LexiconStatus {
  std::string_view icon, name, text;
};
std::span<const LexiconStatus> lexicon_statuses();
constexpr int ASLEEP = 2;  // its text also mentions the species that never sleeps

// Boosts without a last level, in the order of the lexicon.
struct EndlessBoost {
  Boost boost;
  std::string_view icon;
};
inline constexpr std::array<EndlessBoost, 8> ENDLESS_BOOSTS = {
    {{Boost::mult, "cards"},
     {Boost::pierce, "hastetoken"},
     {Boost::amp, "star"},
     {Boost::lens, "critmonocle"},
     {Boost::fang, "painprism"},
     {Boost::edge, "exploitglove"},
     {Boost::double_strike, "lockedband"},
     {Boost::treasure, "goldmedallion"}}};

// General topics about runs and the menu.
struct LexiconTopic {
  std::string_view picture, title, text;
};
constexpr std::string_view MERCHANT_PICTURE = "merchant";  // of a topic: the creature itself
std::span<const LexiconTopic> lexicon_topics();
