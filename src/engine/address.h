#pragma once

// Validates web addresses before they are requested or opened: only https, without characters that
// a program could misinterpret.

#include <string_view>

bool is_safe_address(std::string_view address);
