#pragma once

// Symbols on buttons and before names.
// untranslated: they are the same in every language

namespace signs {

constexpr const char *BACK = "◀", *ON = "▶", *OPENS = "  ▾";
constexpr const char *CHOSEN = "✔ ", *BANNED = "✕ ";

}  // namespace signs
