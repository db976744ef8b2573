#pragma once

// The update check: parses the release service's answer, and offers each newer release once.

#include <optional>
#include <string>
#include <string_view>

struct NewRelease {
  std::string tag;  // "v6.3"
  std::string page;
  std::string package;  // the package for phones, or the release page if there is none
};

// Compares numerically, so that 6.10 comes after 6.9. A tag without a number is never newer.
bool is_newer(std::string_view tag, std::string_view version);
// Nothing if there is nothing to offer, or the answer is invalid.
std::optional<NewRelease> read_latest_release(const std::string& answer);
