#pragma once

// Kinds of weather, and what each does to damage, enemies and the screen.

#include "content/enum_set.h"
#include "content/types.h"

enum class Weather : uint8_t { sun, rain, sand, snow, fog, none };

struct WeatherRow {
  Weather weather;
  std::string_view id, name, hint;
  Colour colour;        // of its damage numbers on the player
  Colour tint;          // of the screen, at full strength
  EnumSet<Type> safe;   // immune types; empty if it does no damage
  bool slows = false;   // slows enemies, except ice types
  float particles = 0;  // at full strength on a view 1280 wide
};
const WeatherRow& row_of(Weather weather);

// The damage factor for hits of this type, by anyone. `strength` goes from 0 to 1.
float weather_factor(Weather weather, Type type, float strength);
