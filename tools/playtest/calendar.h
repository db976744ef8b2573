#pragma once

// The time of day that the whole program believes in, so that a career of many days fits into an
// hour.

#include <ctime>
#include <optional>
#include <string>

std::optional<std::time_t> noon_of(const std::string& date);  // "2026-11-03", Universal Time
void set_clock(std::time_t now);                              // goes on from there
