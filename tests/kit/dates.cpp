/*
 * Checks how written_date turns a year-month-day string and a language code into a date for
 * reading, one table row per case. A text that does not split into three parts at the hyphens
 * comes back unchanged.
 */
#include "kit/dates.h"

#include <gtest/gtest.h>

TEST(Dates, AreWrittenAsEachLanguageDoes) {
  struct {
    const char *date, *code, *written;
  } const cases[] = {
      {"2026-11-03", "en", "3 November 2026"},
      {"2026-11-03", "es", "3 de noviembre de 2026"},
      {"2026-11-03", "es_419", "3 de noviembre de 2026"},
      {"2026-11-03", "fr", "3 novembre 2026"},
      {"2026-11-03", "it", "3 novembre 2026"},
      {"2026-11-03", "pt_BR", "3 de novembro de 2026"},
      {"2026-11-03", "pt_PT", "3 de novembro de 2026"},
      {"2026-11-03", "ru", "3 ноября 2026"},
      {"2026-11-03", "ja", "2026年11月3日"},
      {"2026-11-03", "zh_CN", "2026年11月3日"},
      {"2026-11-03", "zh_HK", "2026年11月3日"},
      {"2026-11-03", "vi", "3 tháng 11, 2026"},
      {"2026-01-10", "ko", "10 January 2026"},
      {"2026-13-03", "en", "3 December 2026"},
      {"2026-11", "en", "2026-11"},
      {"2026-11-03-1", "en", "2026-11-03-1"},
      {"soon", "en", "soon"},
      {"", "en", ""},
  };
  // Among the rows are two fallbacks: ko gets the English wording, and month 13 is held to
  // December.
  for (const auto& c : cases) EXPECT_EQ(written_date(c.date, c.code), c.written);
}
