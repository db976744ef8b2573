#pragma once

// Which release of the game this is, and where others are found. Its values stand in release.cmake.

#include <string>

struct Release {
  std::string version;  // "6.2"
  // Addresses. Without one, nobody is asked and what leads there is hidden.
  std::string latest;  // answers with the latest release
  std::string releases_page, source_page, donations_page;
};
Release& release();  // only tests change it
