#include "engine/json_reader.h"

namespace {

// The four digits after \u, or 0 where there are none.
uint32_t unit_at(std::string_view text, size_t at) {
  uint32_t unit = 0;
  if (at + 4 <= text.size()) std::from_chars(text.data() + at, text.data() + at + 4, unit, 16);
  return unit;
}

void append_utf8(std::string& to, uint32_t letter) {
  if (letter < 0x80) {
    to += char(letter);
    return;
  }
  int more = letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
  constexpr uint32_t FIRST[] = {0, 0xc0, 0xe0, 0xf0};
  to += char(FIRST[more] | letter >> (6 * more));
  while (more--) to += char(0x80 | (letter >> (6 * more) & 0x3f));
}

}  // namespace

std::string unescaped(std::string_view text) {
  std::string plain;
  plain.reserve(text.size());
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '\\' || i + 1 == text.size()) {
      plain += text[i];
      continue;
    }
    char kind = text[++i];
    constexpr std::string_view SHORT = "nrtbf", MEANT = "\n\r\t\b\f";
    size_t which = SHORT.find(kind);
    if (which != SHORT.npos) {
      plain += MEANT[which];
    } else if (kind != 'u') {
      plain += kind;
    } else {
      uint32_t letter = unit_at(text, i + 1);
      i += 4;
      // Letters beyond 0xffff are written as two halves.
      if (letter >> 10 == 0xd800 >> 10 && text.substr(std::min(i + 1, text.size()), 2) == "\\u") {
        letter = 0x10000 + ((letter & 0x3ff) << 10) + (unit_at(text, i + 3) & 0x3ff);
        i += 6;
      }
      append_utf8(plain, letter);
    }
  }
  return plain;
}
