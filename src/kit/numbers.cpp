/*
 * Formats numbers and durations, with separators and unit patterns that come from the
 * translations.
 */
#include "kit/numbers.h"

#include "engine/format.h"
#include "kit/language.h"

std::string grouped(int64_t number) {
  // The separator is taken from the translation of this sample.
  std::string_view sample = t("1.000");
  // Cuts off the leading "1" and the three zeros, so a separator of several bytes, or an empty
  // one, works too.
  std::string_view between = sample.substr(1, sample.size() - 4);
  std::string digits = std::to_string(number);
  // Keeps a separator from following the minus sign: "-123" stays as it is, "-1234" becomes
  // "-1.234".
  int first = number < 0 ? 1 : 0;
  for (int at = int(digits.size()) - 3; at > first; at -= 3) digits.insert(size_t(at), between);
  return digits;
}

std::string short_number(int64_t number) {
  const double n = double(number);
  if (n >= 1e12) return fill(t("%.1fT"), n / 1e12);
  if (n >= 1e9) return fill(t("%.1fG"), n / 1e9);
  if (n >= 1e6) return fill(t("%.1fM"), n / 1e6);
  if (n >= 1e4) return fill(t("%.1fk"), n / 1e3);
  return grouped(number);
}

std::string clock_text(double seconds) {
  return fill("%02d:%02d", int(seconds) / 60, int(seconds) % 60);
}

std::string short_time(int seconds) {
  constexpr int MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR;
  if (seconds >= DAY) return fill(t("%dd %02dh"), seconds / DAY, seconds % DAY / HOUR);
  return fill(t("%dh %02dm"), seconds / HOUR, seconds % HOUR / MINUTE);
}
