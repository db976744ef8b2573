/*
 * Reads and writes UTF-8 one code point at a time, and builds cutting, trimming and case mapping
 * on top. A change of case decodes a letter with take_letter, maps it through the table of
 * capitals and encodes it with append_letter, so invalid bytes come out as U+FFFD. Functions that
 * return a string_view give a part of the caller's text, which has to outlive the result.
 */
#include "engine/utf8.h"

#include <cstdint>

namespace {

// Ranges of capital letters, with the offset of their small letters.
struct Capitals {
  char32_t first, last;
  char32_t step;  // 2 if capital and small letters alternate
  int small_after;
};
// 0xD7, the multiplication sign, has no case and falls between two ranges. 0x178 has its small
// letter below it, at 0xFF, hence the negative offset.
constexpr Capitals CAPITALS[] = {
    {'A', 'Z', 1, 32},     {0xC0, 0xD6, 1, 32},    {0xD8, 0xDE, 1, 32},  {0x100, 0x12E, 2, 1},
    {0x132, 0x136, 2, 1},  {0x139, 0x147, 2, 1},   {0x14A, 0x176, 2, 1}, {0x178, 0x178, 1, -0x79},
    {0x179, 0x17D, 2, 1},  {0x1A0, 0x1A0, 1, 1},   {0x1AF, 0x1AF, 1, 1}, {0x400, 0x40F, 1, 80},
    {0x410, 0x42F, 1, 32}, {0x1EA0, 0x1EFE, 2, 1},
};

bool has(const Capitals& some, char32_t letter) {
  return letter >= some.first && letter <= some.last && (letter - some.first) % some.step == 0;
}

char32_t lower(char32_t letter) {
  for (const Capitals& some : CAPITALS)
    if (has(some, letter)) return char32_t(int(letter) + some.small_after);
  return letter;
}

// Reads the table backwards: 0xE9 - 32 gives 0xC9, which is in a range of capitals. Below zero the
// difference wraps to a huge number that no range contains.
char32_t upper(char32_t letter) {
  for (const Capitals& some : CAPITALS)
    if (char32_t capital = char32_t(int(letter) - some.small_after); has(some, capital))
      return capital;
  return letter;
}

std::string each_letter(std::string_view text, char32_t (*change)(char32_t)) {
  std::string changed;
  changed.reserve(text.size());
  while (!text.empty()) append_letter(changed, change(take_letter(text)));
  return changed;
}

}  // namespace

// The text must not be empty, as its first byte is read unchecked.
char32_t take_letter(std::string_view& text) {
  constexpr char32_t REPLACEMENT = 0xFFFD;
  uint8_t first = uint8_t(text[0]);
  text.remove_prefix(1);
  if (first < 0x80) return first;
  // Stray continuation bytes and the overlong leads 0xC0 and 0xC1 give 0. Bytes from 0xF5 give 2
  // here, so the next line has to reject them separately.
  int more = first >= 0xF0 && first < 0xF5 ? 3 : first >= 0xE0 ? 2 : first >= 0xC2 ? 1 : 0;
  if (more == 0 || first >= 0xF5) return REPLACEMENT;
  char32_t letter = first & (0x3F >> more);
  for (; more > 0; --more) {
    // The byte that breaks the sequence stays in the text, so a valid letter after a truncated one
    // isn't lost.
    if (text.empty() || (uint8_t(text[0]) & 0xC0) != 0x80) return REPLACEMENT;
    letter = letter << 6 | (uint8_t(text[0]) & 0x3F);
    text.remove_prefix(1);
  }
  return letter;
}

void append_letter(std::string& to, char32_t letter) {
  if (letter < 0x80) {
    to += char(letter);
    return;
  }
  int more = letter < 0x800 ? 1 : letter < 0x10000 ? 2 : 3;
  constexpr uint32_t LEAD_BYTES[] = {0, 0xc0, 0xe0, 0xf0};
  // For 0xE9, `more` is 1: the lead is 0xC0 | 3 = 0xC3, and the loop adds 0x80 | 0x29 = 0xA9.
  to += char(LEAD_BYTES[more] | letter >> (6 * more));
  while (more--) to += char(0x80 | (letter >> (6 * more) & 0x3f));
}

std::string_view first_letters(std::string_view text, int count) {
  std::string_view rest = text;
  while (count-- > 0 && !rest.empty()) take_letter(rest);
  return text.substr(0, text.size() - rest.size());
}

std::string_view without_last_letter(std::string_view text) {
  auto continues_letter = [](char c) { return (uint8_t(c) & 0xc0) == 0x80; };
  while (!text.empty() && continues_letter(text.back())) text.remove_suffix(1);
  if (!text.empty()) text.remove_suffix(1);
  return text;
}

std::string_view trimmed(std::string_view text) {
  auto blank = [](char c) { return uint8_t(c) <= ' ' || c == 127; };
  while (!text.empty() && blank(text.front())) text.remove_prefix(1);
  while (!text.empty() && blank(text.back())) text.remove_suffix(1);
  return text;
}

std::string lower_case(std::string_view text) {
  return each_letter(text, lower);
}

std::string upper_case(std::string_view text) {
  return each_letter(text, upper);
}

// An empty part is found in every text.
bool contains_text(std::string_view text, std::string_view part) {
  return lower_case(text).find(lower_case(part)) != std::string::npos;
}
