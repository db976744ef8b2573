#pragma once

// Themes and biomes: nineteen themed places, one for each type and the ruins of the judgment. All
// are arenas, and all but the ruins are also biomes of the endless map.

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

// A biome of the endless map: three of its own, then the themes.
struct Biome {
  std::string_view key, name;
  Liquid liquid;
  TreeStyle trees;
  Thicket thicket;
  Cliff cliff;
  BiomePalette palette;
  bool dark() const { return brightness(palette.floor[0]) < DARK_FLOOR; }
};
constexpr int BIOME_COUNT = 21;
constexpr int ALL_BIOME_COUNT = BIOME_COUNT + 1;  // with the ruins, which are an arena only
const Biome& biome(int number);                   // 0 to 21

int biome_of(std::string_view theme);  // the meadow when there is none
const Theme& theme_of(int biome);      // but for the first three
