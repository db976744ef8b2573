#pragma once

// The biomes: all that is different from one to the next. The endless map goes through them by
// turns. A rift leads to an arena in the look of the one with its type's key.

#include <span>
#include <string_view>
#include <vector>

#include "content/enum_set.h"
#include "content/types.h"
#include "content/weather.h"
#include "kit/sounds.h"
#include "stage/cliffs.h"
#include "stage/ground_cover.h"
#include "stage/palette.h"

struct Roles;

struct WeatherChance {
  Weather weather;
  float weight;
};

// What floats in the air behind the menus, where it also decides how much sunlight there is.
enum class Motes : uint8_t { seeds, dust, embers };
constexpr int MOTES_COUNT = int(Motes::embers) + 1;

struct ArenaPlan {
  Weather weather = Weather::none;         // that it begins with
  double pools = 0;                        // share of its inside, roughly
  double pillars = 0;                      // chance of each block of 2 x 2 tiles
  double trees = 0, rocks = 0, grass = 0;  // chance of each tile
  double clearing = 0;                     // tiles around its upper end where nothing stands
};

struct Biome {
  std::string_view key, name;
  EnumSet<Type> natives;                            // types that are more frequent there
  std::vector<int> Roles::*more_natives = nullptr;  // species that are, too, whatever their type
  Type hazard = Type::none;                         // that strikes there; see biome_hazards.cpp
  std::span<const WeatherChance> weather;
  Music music;
  Motes motes;
  Liquid liquid;
  TreeStyle trees;
  Thicket thicket;
  Cliff cliff;
  GroundCover cover;
  ArenaPlan arena = {};
  BiomePalette palette = {};
  bool dark() const { return brightness(palette.floor[0]) < DARK_FLOOR; }
};
constexpr int BIOME_COUNT = 21;
constexpr int ALL_BIOME_COUNT = BIOME_COUNT + 1;  // with the ruins, which are an arena only
const Biome& biome(int number);                   // the ruins come last

int biome_of(std::string_view key);  // the meadow when there is none
