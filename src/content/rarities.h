#pragma once

// Rarities of creatures, with their names, icons and colours.

#include <string_view>

#include "engine/maths.h"

constexpr int RARITY_COUNT = 5;  // 1 is common, 5 legendary

struct RarityRow {
  std::string_view name, icon;  // the name to be translated
  Colour colour;
};
const RarityRow& rarity_row(int rarity);
