#pragma once

// Dates in the format of the player's language.

#include <string>
#include <string_view>

#include "kit/language.h"

// "2026-11-03" as "3 November 2026". Any other text is returned as it is.
std::string written_date(std::string_view date, std::string_view code = language());
