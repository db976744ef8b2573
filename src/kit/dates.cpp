/*
 * Writes a date the way a language does. `written_date` has the text split into numbers by
 * `read_date`, picks the language's row and fills its format with them. Text that isn't a date
 * comes back unchanged, and an unknown language gets the English format.
 */
#include "kit/dates.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <optional>

#include "content/languages.h"

namespace {

struct DateFormat {
  std::string_view code;    // also of its regional kinds, as "es_419"
  std::string_view format;  // for day, month and year
  // Text even where a language uses numbers, since every format takes the month as a string.
  std::array<std::string_view, 12> months;
};
// untranslated from here on: it is written for each language
constexpr std::array<std::string_view, 12> MONTH_NUMBERS = {"1", "2", "3", "4",  "5",  "6",
                                                            "7", "8", "9", "10", "11", "12"};
// The arguments always come as day, month, year, so this format picks them by number: 2026年11月3日.
constexpr std::string_view YEAR_FIRST = "%3$d年%2$s月%1$d日";
// The first one is the default.
constexpr DateFormat DATE_FORMATS[] = {
    {"en",
     "%d %s %d",
     {"January", "February", "March", "April", "May", "June", "July", "August", "September",
      "October", "November", "December"}},
    {"es",
     "%d de %s de %d",
     {"enero", "febrero", "marzo", "abril", "mayo", "junio", "julio", "agosto", "septiembre",
      "octubre", "noviembre", "diciembre"}},
    {"fr",
     "%d %s %d",
     {"janvier", "février", "mars", "avril", "mai", "juin", "juillet", "août", "septembre",
      "octobre", "novembre", "décembre"}},
    {"it",
     "%d %s %d",
     {"gennaio", "febbraio", "marzo", "aprile", "maggio", "giugno", "luglio", "agosto", "settembre",
      "ottobre", "novembre", "dicembre"}},
    {"pt",
     "%d de %s de %d",
     {"janeiro", "fevereiro", "março", "abril", "maio", "junho", "julho", "agosto", "setembro",
      "outubro", "novembro", "dezembro"}},
    {"ru",
     "%d %s %d",
     {"января", "февраля", "марта", "апреля", "мая", "июня", "июля", "августа", "сентября",
      "октября", "ноября", "декабря"}},
    {"vi", "%d tháng %s, %d", MONTH_NUMBERS},
    {"ja", YEAR_FIRST, MONTH_NUMBERS},
    {"zh", YEAR_FIRST, MONTH_NUMBERS},
};

// Only the part before the underscore counts, so "zh_CN" and "zh_HK" share the row "zh". A code
// without one is compared whole.
constexpr const DateFormat* find_format(std::string_view code) {
  for (const DateFormat& row : DATE_FORMATS)
    if (row.code == code.substr(0, code.find('_'))) return &row;
  return nullptr;
}
// Adding a language without a row here stops the build.
static_assert(std::ranges::all_of(LANGUAGES, find_format, &Language::code),
              "a language lacks its dates");

struct Date {
  int year = 0, month = 0, day = 0;
};

std::optional<Date> read_date(std::string_view text) {
  Date date;
  const char *at = text.data(), *end = at + text.size();
  for (int* part : {&date.year, &date.month, &date.day}) {
    // Each part but the year needs a dash before it, which is stepped over here.
    if (part != &date.year && (at == end || *at++ != '-')) return {};
    auto [stop, fault] = std::from_chars(at, end, *part);
    // `from_chars` reports an empty or too large number, but accepts a minus sign, so "2026--3-01"
    // has to be refused by its value.
    if (fault != std::errc() || *part < 0) return {};
    at = stop;
  }
  // Anything after the day, such as a time, makes it no date.
  if (at != end) return {};
  return date;
}

}  // namespace

std::string written_date(std::string_view text, std::string_view code) {
  std::optional<Date> date = read_date(text);
  if (!date) return std::string(text);
  const DateFormat* known = find_format(code);
  const DateFormat& row = known ? *known : DATE_FORMATS[0];
  // `read_date` doesn't check the month, and 0 or 13 would lie outside the array. Month 13 is
  // written as December.
  std::string_view month = row.months[size_t(std::clamp(date->month, 1, 12) - 1)];
  return fill(row.format, date->day, month, date->year);
}
