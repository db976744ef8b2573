/*
 * Decides about line breaks letter by letter, from ranges of code points and two lists of signs
 * that may not begin or end a line. `take_letter` shortens the view it reads from, so the
 * functions use their own copy of the text as a cursor.
 */
#include "engine/line_breaks.h"

#include <cctype>
#include <cstdint>

#include "engine/utf8.h"

namespace {

bool is_digit(char32_t letter) {
  return letter >= '0' && letter <= '9';
}

bool is_cjk(char32_t letter) {
  return (letter >= 0x2E80 && letter < 0xA000) || (letter >= 0xF900 && letter < 0xFB00) ||
         (letter >= 0xFF00 && letter < 0xFF61) || (letter >= 0x20000 && letter < 0x30000);
}
bool is_one_of(std::u32string_view letters, char32_t letter) {
  return letters.find(letter) != letters.npos;
}
bool begins_no_line(char32_t letter) {
  return is_one_of(
      U"、。，．・：；？！」』）】〕》〉］｝”’…‥—～〜ー々%!?,.:;)"
      U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ",
      letter);
}
bool ends_no_line(char32_t letter) {
  return is_one_of(U"「『（【〔《〈［｛“‘(", letter);
}

bool ends_with_cjk(std::string_view text) {
  char32_t last = 0;
  while (!text.empty()) last = take_letter(text);
  return is_cjk(last);
}

}  // namespace

bool is_written_without_spaces(std::string_view text) {
  return !text.empty() && is_cjk(take_letter(text));
}

bool has_cjk(std::string_view text) {
  while (!text.empty())
    if (is_cjk(take_letter(text))) return true;
  return false;
}

bool may_break_between(char32_t before, char32_t letter) {
  // In 20秒 the digit holds on to the sign after it, but 秒20 may be broken before the 2.
  if (!is_cjk(before) && (!is_cjk(letter) || is_digit(before))) return false;
  // `before` is 0 where no letter precedes.
  return before && before != ' ' && !begins_no_line(letter) && !ends_no_line(before);
}

bool is_unit(char32_t before, std::string_view after) {
  // Bytes from 0x80 belong to longer UTF-8 letters and count as part of the word. So "s," begins
  // with a unit, but "sec" doesn't.
  auto goes_on = [](char c) { return std::isalnum(uint8_t(c)) || uint8_t(c) >= 0x80; };
  return is_digit(before) && !after.empty() && std::isalpha(uint8_t(after[0])) &&
         (after.size() == 1 || !goes_on(after[1]));
}

bool breaks_a_word(const std::vector<std::string_view>& lines) {
  for (size_t i = 1; i < lines.size(); ++i) {
    std::string_view above = lines[i - 1], below = lines[i];
    // Lines that touch in memory had no space dropped between them, so all views must point into
    // the same text.
    bool no_space = !above.empty() && !below.empty() && above.data() + above.size() == below.data();
    if (no_space && !ends_with_cjk(above) && !is_written_without_spaces(below)) return true;
  }
  return false;
}
