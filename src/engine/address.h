#pragma once

// Which addresses of the internet the game asks or opens: those that begin with https and have
// nothing in them that could mean something else to a program they are handed to.

#include <string_view>

bool is_safe_address(std::string_view address);
