#pragma once

// The nineteen themed places, one for each type of creature and the ruins of the judgment. They are
// arenas, and all but the ruins are also lands of the endless map.

#include <span>
#include <string_view>

#include "content/types.h"
#include "content/weather.h"
#include "stage/cliffs.h"
#include "stage/palette.h"

struct Theme {
  std::string_view key, name;
  Liquid liquid;
  TreeStyle trees;
  Thicket thicket;
  Cliff cliff;
  double pools;              // of an arena's inside, 0 to 1; 0 for none
  double pillars;            // chance of each block of 2 x 2 tiles
  Weather weather;           // that an arena begins with
  double tree, rock, grass;  // chance of each tile
  double clearing;           // tiles around an arena's upper end where nothing stands
  BaseColours colours;
};

std::span<const Theme> themes();
const Theme& theme_of(std::string_view key);  // the meadow when there is none

// A land of the endless map: three of its own, then the themes.
struct Biome {
  std::string_view key, name;
  Liquid liquid;
  TreeStyle trees;
  Thicket thicket;
  Cliff cliff;
  BiomePalette palette;
  bool dark() const { return brightness(palette.floor[0]) < DARK_FLOOR; }
};
constexpr int biome_count = 21;
const Biome& biome(int number);  // 0 to 20
