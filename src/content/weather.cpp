/*
 * Answers two questions about a weather from constant tables: its row, found by position, and its
 * damage factor for a type, found by search. `Weather::none` has a blank row of its own, so
 * callers can look it up like the others.
 */
#include "content/weather.h"

#include "content/enum_array.h"

namespace {

using enum Type;

// clang-format off
constexpr EnumArray<Weather, WeatherRow, int(Weather::none) + 1> ROWS = {{
    {Weather::sun, "sun", "Sol abrasador", "el Fuego se potencia y el Agua se debilita",
     Colour(0xffcb3d), {1.0f, 0.745f, 0.353f, 0.07f}, {}, false, 28},
    {Weather::rain, "rain", "Lluvia", "el Agua se potencia y el Fuego se debilita",
     Colour(0x7fb8ff), {0.196f, 0.353f, 0.667f, 0.09f}, {}, false, 160},
    {Weather::sand, "sand", "Tormenta de arena",
     "Roca, Tierra y Acero se potencian; el resto sufre",
     Colour(0xe0bf73), {0.784f, 0.627f, 0.353f, 0.09f}, {rock, ground, steel}, false, 80},
    {Weather::snow, "snow", "Nevada",
     "el Hielo se potencia; el resto sufre y va más lento",
     Colour(0xd8f1ff), {0.824f, 0.902f, 1.0f, 0.08f}, {ice}, true, 130},
    {Weather::fog, "fog", "Niebla", "Fantasma, Hada y Psíquico se potencian",
     Colour(0xc9cfdc), {0.745f, 0.765f, 0.824f, 0.12f}, {}, false, 0},
    {Weather::none, "", "", "", {}, {}, {}},
}};
// `row_of` indexes with the enum value, so the rows must keep its order.
static_assert(in_order(ROWS, &WeatherRow::weather));

// Only pairs that differ from 1 are listed, in any order, each pair once because the first match
// counts.
constexpr struct { Weather weather; Type type; float factor; } FACTORS[] = {
    {Weather::sun,  fire,  1.5}, {Weather::sun,  water,    0.5},
    {Weather::rain, water, 1.5}, {Weather::rain, electric, 1.2}, {Weather::rain, fire,    0.5},
    {Weather::sand, rock,  1.3}, {Weather::sand, ground,   1.3}, {Weather::sand, steel,   1.3},
    {Weather::snow, ice,   1.5},
    {Weather::fog,  ghost, 1.3}, {Weather::fog,  fairy,    1.3}, {Weather::fog,  psychic, 1.3},
};
// clang-format on

}  // namespace

const WeatherRow& row_of(Weather weather) {
  return ROWS[weather];
}

// `strength` scales the distance from 1, not the factor itself: at 0.5, sun gives fire 1 + 0.5 *
// 0.5 = 1.25 and water 0.75. At 0 the result is 1.
float weather_factor(Weather weather, Type type, float strength) {
  for (auto& row : FACTORS)
    if (row.weather == weather && row.type == type) return 1 + (row.factor - 1) * strength;
  return 1;
}
