#pragma once

// Dates as the player's language writes them.

#include <string>
#include <string_view>

#include "kit/language.h"

// "2026-11-03" as "3 November 2026". What is no such date stays as it is.
std::string written_date(std::string_view date, std::string_view code = language());
