#pragma once

// The stats of the player's creature, as the HUD and the pause menu list them.

#include <span>

struct Run;

struct CreatureValue {
  const char *name, *format, *icon;  // the name is to be translated
  double (*of)(const Run& run);
};
constexpr size_t PANEL_VALUES = 6;  // the first ones are also shown in the HUD
std::span<const CreatureValue> creature_values();
