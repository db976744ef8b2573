/*
 * Checks that changing case works in both directions for accented Latin, Cyrillic and Vietnamese
 * letters, leaves signs without case alone, and that searching a text ignores case.
 */
#include "engine/utf8.h"

#include <gtest/gtest.h>

TEST(Utf8, KnowsTheCapitalsOfItsLanguages) {
  struct {
    const char *small, *capital;
  } cases[] = {{"ñandú, 3 œufs", "ÑANDÚ, 3 ŒUFS"},
               {"ção ÷ ß ÿ", "ÇÃO ÷ ß Ÿ"},
               {"жёлтый ёж", "ЖЁЛТЫЙ ЁЖ"},
               {"đường phố ấy", "ĐƯỜNG PHỐ ẤY"},
               {"星 ★", "星 ★"}};
  for (auto& c : cases) {
    EXPECT_EQ(upper_case(c.small), c.capital);
    EXPECT_EQ(lower_case(c.capital), c.small);
  }
  EXPECT_TRUE(contains_text("Último Aguijón", "AGUIJÓ"));
  EXPECT_FALSE(contains_text("Último Aguijón", "aguja"));
}
