#pragma once

// Days and weeks of the game, the same for all players: days begin at 4:00 UTC, and weeks on
// Mondays.

#include <cstdint>
#include <ctime>
#include <string>
#include <string_view>

enum class Period : uint8_t { day, week };

// The date as 2026-12-25; for a week the date of its Monday.
std::string period_id(Period period, int64_t now = std::time(nullptr));
std::tm date_in_game(int64_t now);
int seconds_left(Period period, int64_t now = std::time(nullptr));

// A random generator seeded by a text, so that all players get the same results.
class SharedRandom {
 public:
  explicit SharedRandom(std::string_view text);
  double unit();  // [0, 1)

 private:
  uint32_t state_;
};
