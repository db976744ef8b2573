#pragma once

// What each version of the game has brought, newest first. Whatever is told there holds in the
// present game. All texts are to be translated.

#include <string_view>
#include <vector>

struct Date {
  int year = 0, month = 1, day = 1;
};

struct PatchNote {
  std::string_view version;  // "6.2"
  Date date;
  std::string_view title;
  std::vector<std::string_view> added = {}, changed = {}, fixed = {};  // a section each, if any
};
const std::vector<PatchNote>& patch_notes();
