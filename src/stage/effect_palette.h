#pragma once

// The five tones in which an attack of each type is painted.

#include "content/types.h"

// One for each type, in their order, and a blue one; each of them once more for creatures that show
// their alternate colours.
enum class Palette : uint8_t { aura = TYPE_COUNT };
constexpr int BASE_PALETTE_COUNT = TYPE_COUNT + 1, PALETTE_COUNT = 2 * BASE_PALETTE_COUNT;

constexpr Palette palette_of(Type type) {
  return Palette(type == Type::none ? Type::normal : type);
}
constexpr Palette shiny(Palette palette) {
  return Palette(int(palette) % BASE_PALETTE_COUNT + BASE_PALETTE_COUNT);
}
constexpr bool is_fire(Palette palette) {
  return int(palette) % BASE_PALETTE_COUNT == int(Type::fire);
}

enum class Tone : uint8_t { outline, dark, middle, light, white };
Colour tone_of(Palette palette, Tone tone);

// Any colour of a move, as it is while alternate colours are shown.
Colour shiny(Type type, Colour colour);
