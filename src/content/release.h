#pragma once

// The version of this release, and the addresses for updates. The values are set in release.cmake.

#include <string>

struct Release {
  std::string version;  // "6.2"
  // Addresses. If one is empty, nothing connects to it and buttons that lead there are hidden.
  std::string latest;  // returns the latest release
  std::string releases_page, source_page, donations_page;
};
Release& release();  // only tests change it
