#pragma once

// Signs on buttons and before names. They are the same in every language, so all that follows is
// not translated.

namespace signs {

constexpr const char *BACK = "◀", *ON = "▶", *OPENS = "  ▾";
constexpr const char *CHOSEN = "✔ ", *BANNED = "✕ ";

}  // namespace signs
