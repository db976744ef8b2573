#pragma once

// The entries of the play page: game modes, challenge lists and modifiers.

#include <optional>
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
  permanent_challenges,
  daily_challenges,
  weekly_challenges,
  mods
};
constexpr int PLAY_ENTRY_COUNT = int(PlayEntry::mods) + 1;

// The tabs of the page of ten-minute challenges.
enum class ChallengeTab : uint8_t { permanent, daily, weekly };
constexpr int CHALLENGE_TAB_COUNT = int(ChallengeTab::weekly) + 1;

struct PlayEntryRow {
  PlayEntry entry;
  std::string_view id;
  const char* icon;
  std::string_view group, title;  // to be translated
  std::span<const std::string_view> rules;
  std::optional<Mode> mode = {};                // of the run that it starts
  std::optional<ChallengeTab> challenges = {};  // the list that it opens
};
const PlayEntryRow& row_of(PlayEntry entry);
