/*
 * Turns moments into game days and weeks by shifting the clock back four hours and reading it as
 * UTC, and provides random numbers that depend only on a text.
 */
#include "progress/period.h"

#include "engine/random.h"

namespace {

constexpr int DAY_SECONDS = 24 * 3600, DAY_START = 4 * 3600;

std::tm date_of(int64_t seconds) {
  std::time_t moment = std::time_t(seconds);
  std::tm date;
  gmtime_r(&moment, &date);
  return date;
}

// `tm_wday` counts from Sunday: Monday 1 gives 0, and Sunday 0 gives 6.
int days_since_monday(const std::tm& date) {
  return (date.tm_wday + 6) % 7;
}

}  // namespace

std::tm date_in_game(int64_t now) {
  return date_of(now - DAY_START);
}

std::string period_id(Period period, int64_t now) {
  int64_t clock = now - DAY_START;
  // On a Wednesday this goes back 2 days, to Monday.
  if (period == Period::week) clock -= int64_t(days_since_monday(date_of(clock))) * DAY_SECONDS;
  std::tm date = date_of(clock);
  char text[16];
  std::strftime(text, sizeof text, "%Y-%m-%d", &date);
  return text;
}

int seconds_left(Period period, int64_t now) {
  std::tm date = date_in_game(now);
  int today = DAY_SECONDS - (date.tm_hour * 3600 + date.tm_min * 60 + date.tm_sec);
  // On a Wednesday, 4 full days follow the rest of today.
  return period == Period::day ? today : today + (6 - days_since_monday(date)) * DAY_SECONDS;
}

SharedRandom::SharedRandom(std::string_view text) : state_(hash_text(text)) {}

double SharedRandom::unit() {  // mulberry32
  uint32_t a = state_ += 0x6D2B79F5u;
  uint32_t t = (a ^ (a >> 15)) * (a | 1);
  t ^= t + (t ^ (t >> 7)) * (t | 61);
  return double(t ^ (t >> 14)) / 4294967296.0;
}
