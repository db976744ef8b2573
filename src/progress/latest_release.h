#pragma once

// Reads what the release service answers about the latest release of the game, and decides whether
// players hear of it: once, and only if it is newer than the game they have.

#include <optional>
#include <string>
#include <string_view>

struct NewRelease {
  std::string tag;  // "v6.3"
  std::string page;
  std::string package;  // for phones; the page where there is none
};

// By numbers, so that 6.10 comes after 6.9. A tag without a number is never newer.
bool is_newer(std::string_view tag, std::string_view version);
// Nothing when there is nothing to offer, or the answer makes no sense.
std::optional<NewRelease> read_latest_release(const std::string& answer);
