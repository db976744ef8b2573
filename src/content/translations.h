#pragma once

// Which languages have their texts already.

#include <string_view>

bool is_translated(std::string_view language);  // by its code
