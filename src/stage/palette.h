#pragma once

// The colours of a place: its ground, rocks, water, trees and flowers, all derived from a few.

#include <algorithm>
#include <array>
#include <concepts>

#include "engine/pixels.h"

enum class Liquid : uint8_t { none, water, lava, swamp, ice, poison, spark };
enum class TreeStyle : uint8_t { leafy, crystal, dead };
// Tall ground cover that creatures walk through.
enum class Thicket : uint8_t { grass, kelp, thorns, crystals, wires, bones };

// Arrays go from dark to light, except `floor`, `dirt` and `wall_top`, whose tones are mixed at
// random.
struct BiomePalette {
  std::array<Rgba, 3> floor, dirt;
  Rgba speck, light, shore;
  std::array<Rgba, 3> flowers;
  std::array<Rgba, 3> wall_top;
  Rgba wall_light, wall_edge;
  std::array<Rgba, 2> wall_face;
  Rgba wall_face_dark;
  Rgba backdrop;  // around an arena
  Rgba liquid, liquid_light, liquid_deep, foam;
  std::array<Rgba, 4> leaf;
  std::array<Rgba, 2> trunk;
  std::array<Rgba, 3> rock, grass;
};

// What a palette is made from.
struct BaseColours {
  uint32_t floor, wall, liquid;
  uint32_t foam;  // 0: derived from the liquid
  uint32_t leaf, trunk, grass, rock;
  std::array<uint32_t, 3> flowers;
};
BiomePalette make_palette(const BaseColours& base);

// Toward white for k above 0, toward black below.
Colour shade(Colour colour, double k);
inline Rgba shade(Rgba colour, double k) {
  return packed(shade(colour_of(colour), k));
}

inline int brightness(Rgba c) {
  return (3 * c.r + 6 * c.g + c.b) / 10;
}
constexpr int DARK_FLOOR = 64;  // brightness; on darker ones dark creatures are lost
inline Rgba between(Rgba a, Rgba b, float part) {
  return packed(mix(colour_of(a), colour_of(b), part));
}
// Integer versions, for painting during play. They count in sixteenths, and a share such as 0.9f
// doesn't compile. `left` is the brightness that remains, slightly bluish.
inline Rgba darker(Rgba c, std::same_as<int> auto left) {
  auto less = [](int level, int k) { return uint8_t(level * k / 16); };
  return {less(c.r, left), less(c.g, left), less(c.b, std::min(16, left + 1)), c.a};
}
inline Rgba lighter(Rgba c, std::same_as<int> auto sixteenths) {
  auto more = [=](int level) { return uint8_t(level + (255 - level) * sixteenths / 16); };
  return {more(c.r), more(c.g), more(c.b), c.a};
}
// Keeps the hue unless a channel saturates.
inline Rgba brighter(Rgba c, std::same_as<int> auto sixteenths) {
  auto more = [=](int level) { return uint8_t(std::min(255, level * (16 + sixteenths) / 16)); };
  return {more(c.r), more(c.g), more(c.b), c.a};
}
// Light on the waves.
inline Rgba glint(Colour liquid, Colour foam) {
  return packed(mix(liquid, foam, 0.28f));
}
