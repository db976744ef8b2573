#pragma once

// Patch notes, newest first. All texts are to be translated.

#include <string_view>
#include <vector>

struct PatchNote {
  std::string_view version;  // "6.2"
  std::string_view date;     // "2026-11-03"
  std::string_view title;
  std::vector<std::string_view> added = {}, changed = {}, fixed = {};  // a section each, if any
};
const std::vector<PatchNote>& patch_notes();
