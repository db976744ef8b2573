#pragma once

// Which languages have a translation.

#include <string_view>

bool is_translated(std::string_view language);  // by its code
