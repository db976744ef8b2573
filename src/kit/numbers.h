#pragma once

// Numbers and durations in the format of the player's language.

#include <cstdint>
#include <string>

std::string grouped(int64_t number);       // "12.500", in English "12,500"
std::string short_number(int64_t number);  // "9.500", "12.5k", "3.1M", "4.0G", "1.2T"
std::string clock_text(double seconds);    // "12:47"
std::string short_time(int seconds);       // "2d 07h", "5h 09m"
