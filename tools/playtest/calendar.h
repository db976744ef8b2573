#pragma once

// A fake system clock, so that a career of many days fits into an hour.

#include <ctime>
#include <optional>
#include <string>

std::optional<std::time_t> noon_of(const std::string& date);  // "2026-11-03", in UTC
void set_clock(std::time_t now);                              // the clock runs on from there
