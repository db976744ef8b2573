#pragma once

// The days and weeks of the game, which are the same for everyone: they begin at four in the
// morning, Universal Time, and weeks on a Monday.

#include <cstdint>
#include <ctime>
#include <string>
#include <string_view>

enum class Period : uint8_t { day, week };

// The day's date as 2026-12-25; of a week its Monday's.
std::string period_id(Period period, int64_t now = std::time(nullptr));
std::tm date_in_game(int64_t now);
int seconds_left(Period period, int64_t now = std::time(nullptr));

// What it draws follows from a text alone, so that everyone gets the same.
class SharedRandom {
 public:
  explicit SharedRandom(std::string_view text);
  double unit();  // [0, 1)

 private:
  uint32_t state_;
};
