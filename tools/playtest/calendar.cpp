/*
 * Gives the whole program a clock that can be moved. `set_clock` stores only the distance to the
 * real clock, and `time` adds it at each call, so time runs on normally from the chosen moment.
 */
#include "playtest/calendar.h"

#include <cstdio>

namespace {

std::time_t ahead = 0;  // offset from the real clock in seconds

// Can't use `time`, which is replaced below and calls this.
std::time_t machine_time() {
  timespec now{};
  clock_gettime(CLOCK_REALTIME, &now);
  return now.tv_sec;
}

}  // namespace

// Replaces the system function in the whole program.
extern "C" std::time_t time(std::time_t* to) noexcept {
  const std::time_t now = machine_time() + ahead;
  if (to) *to = now;
  return now;
}

std::optional<std::time_t> noon_of(const std::string& date) {
  constexpr int NOON = 12;
  int year = 0, month = 0, day = 0, read = 0;
  std::sscanf(date.c_str(), "%4d-%2d-%2d%n", &year, &month, &day, &read);
  // `read` stays 0 unless all three numbers were found, and differs from the length if text
  // follows them.
  if (size_t(read) != date.size() || read == 0 || year < 1970) return {};
  std::tm when{};
  when.tm_year = year - 1900;
  when.tm_mon = month - 1;
  when.tm_mday = day;
  when.tm_hour = NOON;
  const std::time_t noon = timegm(&when);
  // `timegm` carries overflowing days on: 2026-02-30 becomes March 2, so day and month no longer
  // match and the date is refused.
  return when.tm_mday == day && when.tm_mon == month - 1 ? std::optional(noon) : std::nullopt;
}

void set_clock(std::time_t now) {
  ahead = now - machine_time();
}
