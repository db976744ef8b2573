/*
 * Turns a handful of base colours into the full palette of a place by shifting each toward white
 * or black by fixed shares.
 */
#include "stage/palette.h"

// k runs from -1, black, to 1, white. A channel of 0.5 becomes 0.61 at 0.22 and 0.4 at -0.2.
Colour shade(Colour colour, double k) {
  auto shaded = [k](float v) { return float(k >= 0 ? v + (1.0 - v) * k : v * (1 + k)); };
  return {shaded(colour.r), shaded(colour.g), shaded(colour.b)};
}

namespace {

// The tones come out in the order of the steps, so arrays meant to go from dark to light need
// rising steps.
template <class... Steps>
std::array<Rgba, sizeof...(Steps)> tones(uint32_t base, Steps... k) {
  return {packed(shade(Colour(base), k))...};
}

Rgba tone(uint32_t base, double k) {
  return packed(shade(Colour(base), k));
}

}  // namespace

BiomePalette make_palette(const BaseColours& base) {
  // Comes first because the light on the waves is mixed from it, too.
  Colour foam = base.foam ? Colour(base.foam) : shade(Colour(base.liquid), 0.55);
  BiomePalette p;
  p.floor = tones(base.floor, 0, 0.05, -0.06);
  p.dirt = tones(base.floor, -0.16, -0.12, -0.2);
  p.speck = tone(base.floor, -0.25);
  p.light = tone(base.floor, 0.22);
  p.shore = tone(base.floor, -0.32);
  for (size_t i = 0; i < p.flowers.size(); ++i) p.flowers[i] = tone(base.flowers[i], 0);
  p.wall_top = tones(base.wall, 0, 0.07, -0.07);
  p.wall_light = tone(base.wall, 0.32);
  p.wall_edge = tone(base.wall, -0.7);
  p.wall_face = tones(base.wall, -0.3, -0.38);
  p.wall_face_dark = tone(base.wall, -0.55);
  p.backdrop = tone(base.wall, -0.8);
  p.liquid = tone(base.liquid, 0);
  p.liquid_deep = tone(base.liquid, -0.22);
  p.liquid_light = glint(Colour(base.liquid), foam);
  p.foam = packed(foam);
  p.leaf = tones(base.leaf, -0.35, -0.15, 0, 0.3);
  p.trunk = tones(base.trunk, -0.2, 0);
  p.rock = tones(base.rock, -0.2, 0, 0.22);
  p.grass = tones(base.grass, -0.28, 0, 0.28);
  return p;
}
