#pragma once

// Export and import of the save as text: deflated, in Base64, to survive notes, mails and chats.

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

constexpr size_t MAX_CODE_BYTES = size_t(8) << 20;

std::string to_code(std::string_view text);

// Line breaks, quotes and other stray characters are ignored. Plain JSON and unpacked Base64 from
// older versions are accepted as well. Nothing if the code is invalid, or larger than any save.
std::optional<std::string> from_code(std::string_view code);
