#pragma once

// Kinds of weather, and what each does to damage, enemies and the screen.

#include <span>

#include "content/enum_set.h"
#include "content/types.h"

enum class Weather : uint8_t { sun, rain, sand, snow, fog, none };

struct WeatherRow {
  Weather weather;
  std::string_view id, name, hint;
  Colour colour;        // of the damage that it does to the player
  Colour tint;          // of the screen, at full strength
  EnumSet<Type> safe;   // creatures that it spares; empty when it hurts nobody
  bool slows = false;   // enemies that are not of ice
  float particles = 0;  // at full strength on a view 1280 wide
};
const WeatherRow& row_of(Weather weather);

// What a hit of this type is worth, whoever strikes. `strength` goes from 0 to 1.
float weather_factor(Weather weather, Type type, float strength);

struct WeatherChance {
  Weather weather;
  float weight;
};
std::span<const WeatherChance> weather_of_biome(int biome);
