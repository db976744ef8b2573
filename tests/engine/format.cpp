/*
 * Checks how printf-like patterns are filled from typed values, even when the marks and the values
 * disagree, and whether a translated pattern may stand in for its source. The decimal sign is
 * shared by all fills, so a test that changes it has to put it back.
 */
#include "engine/format.h"

#include <gtest/gtest.h>

#include "engine/number_style.h"

TEST(Formats, AreFilledWithNumbersAndNames) {
  // Long enough to show that nothing is cut at 255 letters.
  const std::string long_name(300, 'a');
  struct {
    Filled filled;
    std::string expected;
  } cases[] = {
      {fill("Nivel %d", 7), "Nivel 7"},
      {fill("%02d:%02d", 3, 5), "03:05"},
      {fill("%04d", -12), "-012"},
      {fill("%.1f s y %.2f", 0.25, -1.005f), "0.3 s y -1.00"},
      {fill("%s y %s", "uno", std::string("dos")), "uno y dos"},
      {fill("%s, %s", 12, 1.5), "12, 1.5"},
      {fill("%d%%, +40% más, 100%", 12.9), "12%, +40% más, 100%"},
      {fill("%d", INT64_MIN), "-9223372036854775808"},
      {fill("%d y %.1f", 1e300, 0.0 / 0.0), "9000000000000000000 y 0.0"},
      {fill("de %d a %d", 3), "de 3 a "},  // a translation may ask for too much
      {fill("%", 3), "%"},
      {fill("%2$s, %1$02d, %3$d %0$d", 3, "dos"), "dos, 03,  %0$d"},
      {fill("%s!", long_name), long_name + "!"},
  };
  for (const auto& c : cases) EXPECT_EQ(c.filled, c.expected);
  set_decimal_sign(',');
  EXPECT_EQ(fill("%.1f, %s", 0.5, 1.25), "0,5, 1,25");
  // Otherwise later tests in this program would get commas.
  set_decimal_sign('.');
}

TEST(Formats, CanOnlyTakeWhatTheirSourceTakes) {
  EXPECT_TRUE(same_marks("%d de %s (+40% más)", "%d of %s (40% more)"));
  // A doubled percent sign takes no value, so it may stand anywhere.
  EXPECT_TRUE(same_marks("%d%%", "%% %d"));
  EXPECT_FALSE(same_marks("%d de %s", "%s: %d"));
  EXPECT_TRUE(same_marks("%d de %s", "%2$s: %1$d"));
  EXPECT_FALSE(same_marks("%d de %s", "%2$s"));
  // Using the first value twice counts as a difference, even though both values exist.
  EXPECT_FALSE(same_marks("%d de %s", "%2$s: %1$d, %1$s"));
  EXPECT_FALSE(same_marks("%d", "%d %d"));
  EXPECT_FALSE(same_marks("%.1f", "%.2f"));
  EXPECT_FALSE(same_marks("%d", "%"));
}
