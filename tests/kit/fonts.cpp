/*
 * Checks that each language's fonts can draw its texts, that digits can be told from other letters
 * at size 11, and that the size setting scales text. The fonts are shared state: use_fonts_of
 * picks them, and letters_missing and font_of_size then work on that choice, so it has to be
 * called first.
 */
#include "kit/fonts.h"

#include <gtest/gtest.h>

#include "engine/files.h"
#include "engine/glyphs.h"
#include "engine/text.h"
#include "engine/utf8.h"
#include "kit/language.h"
#include "progress/save.h"

namespace {

TEST(Letters, EveryLanguageCanWriteItsTextsAndTheNamesOfAll) {
  for (const Language& language : LANGUAGES) {
    use_fonts_of(language.code);
    for (const Language& other : LANGUAGES)
      EXPECT_EQ(letters_missing(other.name), "") << language.code;
    EXPECT_EQ(letters_missing("◀ ▶ ▾ → … • · × « » — – ✓ ✔ ✕ ✨ ⚠ ♥ ∞ ¡ ¿ ª º €"), "")
        << language.code;
    std::string path = "data/lang_" + std::string(language.code) + ".json";
    EXPECT_EQ(letters_missing(read_game_file(path).value_or("")), "")
        << "Run tools/fonts/cut, or draw what " << path << " needs in tools/fonts/letters.txt.";
  }
}

// Pixels in which two letters differ when their left edges lie on each other.
int difference(Font& font, char32_t a, char32_t b) {
  const Pixels &p = font[a].picture.pixels(), &q = font[b].picture.pixels();
  int count = 0;
  // Rows count from the baseline, so letters of unequal height are compared as they stand in a
  // line: with a top of -8, up = 8 reads row 0 and up = 7 row 1. Some positions lie outside a
  // picture, which get has to bear.
  for (int up = -3; up < 11; ++up)
    for (int x = 0; x < std::max(p.w, q.w); ++x)
      count += p.get(x, -up - font[a].top).a != q.get(x, -up - font[b].top).a;
  return count;
}

TEST(Letters, NoDigitLooksLikeALetterOrAnotherDigit) {
  use_fonts_of("ru");
  Font& font = font_of_size(11);
  std::string_view others =
      "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyzБГДЖЗИЛПУФЦЧШЩЪЫЬЭЮЯ"
      "бвгджзиклмнптфцчшщъыьэюя";
  for (char32_t digit = '0'; digit <= '9'; ++digit) {
    for (std::string_view left = others; !left.empty();) {
      char32_t other = take_letter(left);
      if (other == digit) continue;
      EXPECT_GE(difference(font, digit, other), 3) << char(digit) << " and U+" << uint32_t(other);
    }
  }
}

TEST(Letters, FollowTheSizeThatThePlayerWishes) {
  struct {
    // An index beyond the sizes is held to the nearest end: 7 is saved as 2 and -1 as 0.
    int index, saved;
    float size;
  } const cases[] = {{1, 1, 25}, {2, 2, 29}, {7, 2, 29}, {-1, 0, 22}};
  for (const auto& c : cases) {
    set_text_size(c.index);
    EXPECT_EQ(saved().settings.text_size, c.saved);
    EXPECT_EQ(text_size(22), c.size);
  }
}

}  // namespace
