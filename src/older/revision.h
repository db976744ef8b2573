#pragma once

// The earlier revisions of the game that can still be played, and all that differs between them.

#include <array>
#include <string_view>

namespace older {

struct Revision {
  std::string_view id;
  bool pixel_font;            // all is written in the game's own letters
  bool translate_cards;       // their titles and descriptions
  bool translate_move_names;  // also where a card names them within another text
};
inline constexpr std::array<Revision, 3> REVISIONS = {
    {{"e14", false, false, false}, {"e15", true, true, false}, {"e16", true, true, true}}};

const Revision* find_revision(std::string_view id);  // nullptr when there is none

// Gives the controls the revision's letters and boxes. Each of its screens begins with this,
// because a change of language brings back the present ones.
void dress(const Revision& revision);

}  // namespace older
