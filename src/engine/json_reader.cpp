/*
 * Replaces the escape sequences of a raw JSON string in a single pass and copies everything else
 * as it is.
 */
#include "engine/json_reader.h"

#include <cstdint>

#include "engine/utf8.h"

namespace {

// The four digits after \u, or 0 where there are none.
uint32_t unit_at(std::string_view text, size_t at) {
  uint32_t unit = 0;
  if (at + 4 <= text.size()) std::from_chars(text.data() + at, text.data() + at + 4, unit, 16);
  return unit;
}

}  // namespace

std::string unescaped(std::string_view text) {
  std::string plain;
  plain.reserve(text.size());
  for (size_t i = 0; i < text.size(); ++i) {
    // A backslash at the very end has nothing to escape and is kept.
    if (text[i] != '\\' || i + 1 == text.size()) {
      plain += text[i];
      continue;
    }
    char kind = text[++i];
    constexpr std::string_view ESCAPES = "nrtbf", ESCAPED = "\n\r\t\b\f";
    // Both lists have the same order, so the position of `t` finds the tab.
    size_t which = ESCAPES.find(kind);
    if (which != ESCAPES.npos) {
      plain += ESCAPED[which];
    } else if (kind != 'u') {
      plain += kind;
    } else {
      uint32_t letter = unit_at(text, i + 1);
      i += 4;
      // Characters above 0xffff are surrogate pairs.
      if (letter >> 10 == 0xd800 >> 10 && text.substr(std::min(i + 1, text.size()), 2) == "\\u") {
        letter = 0x10000 + ((letter & 0x3ff) << 10) + (unit_at(text, i + 3) & 0x3ff);
        i += 6;
      }
      append_letter(plain, letter);
    }
  }
  return plain;
}
