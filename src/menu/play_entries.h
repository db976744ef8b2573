#pragma once

// The entries of the play page: game modes, challenge lists and modifiers.

#include <span>
#include <string_view>

#include "content/modes.h"

enum class PlayEntry : uint8_t {
  normal,
  daily,
  rush,
  tower,
  rifts,
  type,
  team,
  coop,
  party,
  chal_p,
  chal_d,
  chal_w,
  mods
};
constexpr int PLAY_ENTRY_COUNT = int(PlayEntry::mods) + 1;

struct PlayEntryRow {
  std::string_view id;
  const char* icon;
  std::string_view group, title;  // to be translated
  std::span<const std::string_view> rules;
};
const PlayEntryRow& row_of(PlayEntry entry);

constexpr bool starts_run(PlayEntry entry) {
  return entry <= PlayEntry::party;
}
constexpr Mode mode_of(PlayEntry entry) {
  return Mode(entry);  // only for entries that start a run
}
constexpr bool lists_challenges(PlayEntry entry) {
  return entry >= PlayEntry::chal_p && entry <= PlayEntry::chal_w;
}
