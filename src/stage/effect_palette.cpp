/*
 * Supplies the five tones of each palette and derives the alternate ones from them. The table
 * holds the normal tones, outline first and white last, and a hue for the alternate half.
 * `make_palettes` fills both halves, once, on the first call of `tone_of`; `shiny` treats a single
 * colour the same way, with fixed minimums for saturation and brightness.
 */
#include "stage/effect_palette.h"

#include "content/enum_array.h"
#include "engine/pixels.h"

namespace {

struct Row {
  std::array<uint32_t, 5> tones;
  // In turns: 0 is red, 1/3 green, 2/3 blue.
  float shiny_hue;
};

// clang-format off
constexpr EnumArray<Palette, Row, BASE_PALETTE_COUNT> ROWS = {{
    {{0x3e3834, 0x7a7068, 0xc4bcb0, 0xece6dc, 0xffffff}, 0.14f},  // normal
    {{0x6b1200, 0xb8300a, 0xff6a1f, 0xffb22e, 0xfff2a0}, 0.60f},  // fire
    {{0x0f2f78, 0x1f56c4, 0x3d8bff, 0x8ccaff, 0xeaf7ff}, 0.85f},  // water
    {{0x6b4300, 0xc48a00, 0xffd21a, 0xfff36a, 0xffffff}, 0.50f},  // electric
    {{0x14400f, 0x24721e, 0x45b23c, 0x97e36c, 0xeaffd0}, 0.12f},  // grass
    {{0x134a60, 0x2f8aa8, 0x62d2ea, 0xbff3ff, 0xffffff}, 0.92f},  // ice
    {{0x561208, 0x9a2a16, 0xe04a2e, 0xff9c6c, 0xffe2cc}, 0.75f},  // fighting
    {{0x2e0a3c, 0x5e1f7e, 0xa043d0, 0xd995f2, 0xf7e2ff}, 0.28f},  // poison
    {{0x3a250c, 0x6e4c1e, 0xaa7c3c, 0xdcb66c, 0xf6e6b8}, 0.47f},  // ground
    {{0x283c66, 0x5672b0, 0x93b2ff, 0xd2e2ff, 0xffffff}, 0.95f},  // flying
    {{0x4a0a56, 0x9424a4, 0xe04ff0, 0xf29ffa, 0xfde8ff}, 0.40f},  // psychic
    {{0x2e3a06, 0x5b7414, 0x90b82a, 0xcbe86c, 0xf4ffd2}, 0.07f},  // bug
    {{0x2e2418, 0x5a4a34, 0x8e7a5a, 0xc6b08a, 0xf0e4c6}, 0.78f},  // rock
    {{0x160e2c, 0x33256a, 0x5c48aa, 0x9e8aea, 0xe8deff}, 0.43f},  // ghost
    {{0x160a50, 0x2e1ea0, 0x5a3cff, 0xa490ff, 0xe8e2ff}, 0.98f},  // dragon
    {{0x0e0a0c, 0x2a2026, 0x463840, 0x7c6a74, 0xd4c4cc}, 0.82f},  // dark
    {{0x232d38, 0x56667a, 0x8c9caf, 0xcad6e2, 0xffffff}, 0.13f},  // steel
    {{0x6a2050, 0xb04a8a, 0xff8acb, 0xffc4e6, 0xffffff}, 0.50f},  // fairy
    {{0x0c2460, 0x1c4cb0, 0x3a7cff, 0x90d2ff, 0xffffff}, 0.85f},  // aura
}};
// clang-format on

// Changes the hue, with a minimum saturation and brightness.
Colour turned(Colour colour, float hue, float saturation, float value) {
  float most = std::max({colour.r, colour.g, colour.b});
  float least = std::min({colour.r, colour.g, colour.b});
  // Black has a `most` of 0, by which nothing can be divided.
  saturation = std::max(saturation, most > 0 ? 1 - least / most : 0);
  value = std::max(value, most);
  // HSV to RGB, one channel at a time. For hue 0.6, `hue * 6` is 3.6: red gets part 2.6 and the
  // lowest level, green 0.6 and a level between, blue 4.6 and the full value.
  auto level = [&](float shift) {
    float part = std::fmod(shift + hue * 6, 6.f);
    return value * (1 - saturation * std::clamp(std::min(part, 4 - part), 0.f, 1.f));
  };
  return {level(5), level(3), level(1), colour.a};
}

using Tones = EnumArray<Tone, Colour, 5>;

EnumArray<Palette, Tones, PALETTE_COUNT> make_palettes() {
  EnumArray<Palette, Tones, PALETTE_COUNT> all;
  for (int i = 0; i < BASE_PALETTE_COUNT; ++i)
    for (int tone = 0; tone < 5; ++tone) {
      const Row& row = ROWS[Palette(i)];
      Colour colour(row.tones[size_t(tone)]);
      all[Palette(i)][Tone(tone)] = colour;
      // White stays white.
      Colour other = turned(colour, row.shiny_hue, tone < 4 ? 0.6f : 0, 0.2f * float(tone + 1));
      // Going through a packed pixel rounds the colour to what a picture can hold.
      all[shiny(Palette(i))][Tone(tone)] = colour_of(packed(other));
    }
  return all;
}

}  // namespace

Colour tone_of(Palette palette, Tone tone) {
  static const EnumArray<Palette, Tones, PALETTE_COUNT> palettes = make_palettes();
  return palettes[palette][tone];
}

Colour shiny(Type type, Colour colour) {
  // Even white takes on the hue here: its saturation rises from 0 to 0.6.
  return turned(colour, ROWS[palette_of(type)].shiny_hue, 0.6f, 0.7f);
}
