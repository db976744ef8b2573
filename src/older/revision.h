#pragma once

// The earlier revisions of the game that can still be played, and all that differs between them.

#include <array>
#include <string_view>

namespace older {

struct Revision {
  std::string_view id;
  bool pixel_font;            // all texts use the game's pixel font
  bool translate_cards;       // their titles and descriptions
  bool translate_move_names;  // also where a card names them within another text
};
inline constexpr std::array<Revision, 3> REVISIONS = {
    {{"e14", false, false, false}, {"e15", true, true, false}, {"e16", true, true, true}}};

const Revision* find_revision(std::string_view id);  // null if there is none

// Applies the revision's fonts and theme. Each of its screens calls this first, because a change of
// language resets them.
void dress(const Revision& revision);

}  // namespace older
