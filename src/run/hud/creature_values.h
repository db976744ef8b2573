#pragma once

// What the player's creature is worth just now, in numbers that the panel and the pause show.

#include <span>

struct Run;

struct CreatureValue {
  const char *name, *format, *icon;  // the name is to be translated
  double (*of)(const Run& run);
};
constexpr size_t PANEL_VALUES = 6;  // the first ones, which are seen while playing
std::span<const CreatureValue> creature_values();
