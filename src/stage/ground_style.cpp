/*
 * Derives all ground colours of a biome from its palette, once per biome. The constructor
 * brightens the palette by the biome's daylight, mixes five tones from dark to light for each
 * material, and spreads them over the mottling levels with patches(). Later colours build on
 * earlier ones, so the order of the steps matters. ground_style() keeps the results and lets
 * several threads ask for them.
 */
#include "stage/ground_style.h"

#include <memory>
#include <mutex>

#include "stage/biomes.h"

namespace {

using enum Soil;

using Five = std::array<Rgba, 5>;  // from dark to light

// Interpolates five tones, with the middle ones widest.
PatchTones patches(const Five& tones) {
  // Each level takes one tone unblended. Counted from the middle level, -11 to -5 take the second
  // tone, -4 to 2 the third and 3 to 9 the fourth, and the darkest and lightest get what lies
  // beyond.
  PatchTones all;
  for (int i = 0; i < Mottling::LEVELS; ++i) {
    int level = i - Mottling::MIDDLE_LEVEL;
    all[size_t(i)] = tones[level < -11 ? 0 : level < -4 ? 1 : level < 3 ? 2 : level < 10 ? 3 : 4];
  }
  return all;
}

// Sand, ash, chalk and rust have the same colours in every biome.
constexpr Rgba SOILS[] = {{0xcd, 0xb9, 0x8c, 255},
                          {0x93, 0x8e, 0x8c, 255},
                          {0xdc, 0xd4, 0xc2, 255},
                          {0x96, 0x68, 0x48, 255}};

// Gives three tones of bare earth. Snow keeps the palette's dirt, and the others are mixed with
// tones of the biome so that they fit in.
std::array<Rgba, 3> earth_of(Soil soil, const BiomePalette& c) {
  std::array<Rgba, 3> earth = c.dirt;
  if (soil == snow) return earth;
  // Dark dust would look like a shadow.
  Rgba dust = between(between(c.floor[1], c.light, 0.55f), c.rock[2], 0.2f);
  // The last case indexes SOILS from `sand` on, so the soils from there must follow one another in
  // the table's order.
  for (size_t i = 0; i < earth.size(); ++i)
    earth[i] = soil == Soil::earth  ? brighter(between(earth[i], c.trunk[1], 0.7f), 3)
               : soil == Soil::dust ? between(dust, c.floor[i], 0.25f)
                                    : between(SOILS[size_t(soil) - size_t(sand)], c.floor[i], 0.4f);
  return earth;
}

// Scales in sixteenths: from brightness 120 to 150 is 16 * 30 / 120 = 4 steps, and to 90 it is -4.
// The colour must not be black, since its brightness divides.
Rgba as_bright_as(Rgba one, Rgba colour) {
  return brighter(colour, 16 * (brightness(one) - brightness(colour)) / brightness(colour));
}

// Adds warm sunlight to biomes in the open.
BiomePalette in_daylight(BiomePalette c, int light) {
  // Blue gets five eighths of the light, which makes it warm: 16 adds 16, 16 and 10. Sums stop at
  // 255 instead of wrapping round.
  auto lit = [=](Rgba& tone) {
    auto more = [](int level, int by) { return uint8_t(std::min(255, level + by)); };
    tone = {more(tone.r, light), more(tone.g, light), more(tone.b, light * 5 / 8), tone.a};
  };
  // Liquid, rock and trunk tones are left as they are.
  for (auto* tones : {&c.floor, &c.dirt, &c.wall_top, &c.grass, &c.flowers})
    for (Rgba& tone : *tones) lit(tone);
  for (Rgba* tone : {&c.speck, &c.light, &c.wall_light}) lit(*tone);
  return c;
}

Five mixed(Five tones, Rgba with, float part) {
  for (Rgba& tone : tones) tone = between(tone, with, part);
  return tones;
}

}  // namespace

// `cover` has to be declared before `marks` in the struct, because its daylight is used to
// initialise them.
GroundStyle::GroundStyle(int number)
    : cover(biome(number).cover), marks(in_daylight(biome(number).palette, cover.daylight)) {
  const BiomePalette c = in_daylight(biome(number).palette, cover.daylight);
  cliff = paint_cliff(c, biome(number).cliff);

  // Light tones are warmer, dark tones cooler.
  Rgba light = between(c.floor[1], c.light, 0.42f), dark = between(c.floor[2], c.speck, 0.25f);
  // Takes a sixteenth off the blue, 160 to 150, unless blue is at least as strong as green.
  if (light.b < light.g) light.b = uint8_t(light.b * 15 / 16);
  // Refers to the weaker of red and green in the dark tone, so the next line lowers that one in
  // place.
  uint8_t& less = dark.r > dark.g ? dark.g : dark.r;
  less = uint8_t(less * 15 / 16);
  const std::array<Rgba, 3> earth = earth_of(cover.soil, c);
  // Soils with fixed colours also tint the light patches, at the brightness that these already
  // have.
  if (cover.soil >= sand) light = between(light, as_bright_as(light, earth[0]), 0.8f);
  if (cover.soil == ash) dark = between(dark, c.dirt[1], 0.7f);  // charred
  Five tones = {dark, between(c.floor[0], dark, 0.6f), c.floor[0], between(c.floor[0], light, 0.6f),
                light};
  Five stones = mixed(mixed(tones, c.floor[1], 0.4f), c.light, 0.18f);
  Five joints = mixed(tones, c.speck, 0.7f);
  if (biome(number).liquid == Liquid::lava && cover.paving == Paving::crust) {  // it glows below
    // Replaces the three darkest tones, so the deepest joints shine brightest and the glow fades
    // towards the surface.
    joints[0] = between(c.liquid, c.foam, 0.15f);
    joints[1] = between(c.liquid, c.speck, 0.3f);
    joints[2] = between(c.liquid_deep, c.speck, 0.7f);
  }
  // Must come before `floor` is filled, as four of its parts are mixed from the stones.
  if (cover.paving == Paving::plates) stones = mixed(stones, c.wall_light, 0.35f);
  floor = {patches(tones),
           patches(stones),
           patches(mixed(stones, dark, 0.55f)),
           patches(mixed(stones, c.light, 0.38f)),
           patches(joints),
           patches(mixed(stones, {0xe8, 0xb0, 0x3c, 255}, 0.4f))};

  dirt = patches({darker(earth[1], 14), darker(earth[1], 15), earth[0], brighter(earth[2], 1),
                  brighter(earth[2], 2)});
  dirt_rim = darker(earth[1], 12);
  dirt_lit = lighter(earth[2], 3);
  grit = {{{},
           darker(earth[1], 13),
           brighter(earth[2], 3),
           between(c.rock[2], earth[2], 0.35f),
           between(c.rock[1], earth[0], 0.4f),
           darker(earth[1], 12)}};
  // The deep tone appears twice, so the levels from -11 to 2 form one even surface.
  liquid =
      patches({darker(c.liquid_deep, 15), c.liquid_deep, c.liquid_deep,
               between(c.liquid_deep, c.liquid, 0.3f), between(c.liquid_deep, c.liquid, 0.6f)});
  beach = dirt;
  for (Rgba& tone : beach) tone = between(tone, c.shore, 0.12f);  // wet
  shore = c.shore;
  foam = c.foam;
  shallow = c.liquid_light;
}

// Threads that ask for the same biome at once wait for a single construction. The number must be
// from 0 to ALL_BIOME_COUNT - 1, and the reference stays valid.
const GroundStyle& ground_style(int biome) {
  struct Painted {
    std::once_flag once;
    std::unique_ptr<GroundStyle> style;
  };
  static std::array<Painted, ALL_BIOME_COUNT> all;
  Painted& painted = all[size_t(biome)];
  std::call_once(painted.once, [&] { painted.style = std::make_unique<GroundStyle>(biome); });
  return *painted.style;
}
