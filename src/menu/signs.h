#pragma once

// Symbols on buttons and before names. They are the same in every language and not translated.

namespace signs {

constexpr const char *BACK = "◀", *ON = "▶", *OPENS = "  ▾";
constexpr const char *CHOSEN = "✔ ", *BANNED = "✕ ";

}  // namespace signs
