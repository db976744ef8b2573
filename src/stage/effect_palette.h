#pragma once

// The five tones in which an attack of each type is painted.

#include "content/types.h"

// One for each type, in their order, and a blue one; each of them once more for creatures that show
// their alternate colours.
enum class Palette : uint8_t { aura = type_count };
constexpr int base_palette_count = type_count + 1, palette_count = 2 * base_palette_count;

constexpr Palette palette_of(Type type) {
  return Palette(type == Type::none ? Type::normal : type);
}
constexpr Palette shiny(Palette palette) {
  return Palette(int(palette) % base_palette_count + base_palette_count);
}
constexpr bool is_fire(Palette palette) {
  return int(palette) % base_palette_count == int(Type::fire);
}

enum class Tone : uint8_t { outline, dark, middle, light, white };
Colour tone_of(Palette palette, Tone tone);

// Any colour of a move, as it is while alternate colours are shown.
Colour shiny(Type type, Colour colour);
