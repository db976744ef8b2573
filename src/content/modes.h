#pragma once

// Game modes: their ids, names and descriptions. Their rules are in src/run/modes.cpp.

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

enum class Mode : uint8_t { normal, daily, rush, tower, rifts, type, team, coop, party, chal };
constexpr int MODE_COUNT = int(Mode::chal) + 1;

std::string_view id_of(Mode mode);
std::optional<Mode> find_mode(std::string_view id);  // for what comes from files

// To be translated.
std::string_view name_of(Mode mode);
std::span<const std::string_view> rules_of(Mode mode);
