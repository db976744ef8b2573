#pragma once

// Colours as a painter thinks of them: how light, how strong, which hue. Equal steps look equal,
// so a shade is found by a step down in lightness and a small turn of the hue.

#include <algorithm>
#include <cmath>
#include <cstdint>

#include "engine/maths.h"
#include "engine/pixels.h"

struct Oklch {
  float light = 0;   // 0 black, 1 white
  float chroma = 0;  // 0 grey, about 0.3 the strongest a screen shows
  float hue = 0;  // degrees: 30 red, 90 yellow, 145 green, 200 cyan, 265 blue, 305 violet, 350 pink
};

inline float from_srgb(float v) {
  return v <= 0.04045f ? v / 12.92f : std::pow((v + 0.055f) / 1.055f, 2.4f);
}

inline float to_srgb(float v) {
  return v <= 0.0031308f ? v * 12.92f : 1.055f * std::pow(v, 1 / 2.4f) - 0.055f;
}

inline Oklch to_oklch(Rgba c) {
  float r = from_srgb(c.r / 255.0f), g = from_srgb(c.g / 255.0f), b = from_srgb(c.b / 255.0f);
  float l = std::cbrt(0.4122214708f * r + 0.5363325363f * g + 0.0514459929f * b);
  float m = std::cbrt(0.2119034982f * r + 0.6806995451f * g + 0.1073969566f * b);
  float s = std::cbrt(0.0883024619f * r + 0.2817188376f * g + 0.6299787005f * b);
  float oa = 1.9779984951f * l - 2.4285922050f * m + 0.4505937099f * s;
  float ob = 0.0259040371f * l + 0.7827717662f * m - 0.8086757660f * s;
  float hue = std::atan2(ob, oa) * 180 / PI;
  return {0.2104542553f * l + 0.7936177850f * m - 0.0040720468f * s, std::hypot(oa, ob),
          hue < 0 ? hue + 360 : hue};
}

// A colour that no screen can show loses chroma, not hue or lightness.
inline Rgba to_rgba(Oklch c, uint8_t alpha = 255) {
  c.light = std::clamp(c.light, 0.0f, 1.0f);
  float turn = c.hue * PI / 180, rgb[3] = {};
  for (int attempt = 0; attempt < 24; attempt++, c.chroma *= 0.92f) {
    float a = c.chroma * std::cos(turn), b = c.chroma * std::sin(turn);
    float l = c.light + 0.3963377774f * a + 0.2158037573f * b;
    float m = c.light - 0.1055613458f * a - 0.0638541728f * b;
    float s = c.light - 0.0894841775f * a - 1.2914855480f * b;
    l = l * l * l, m = m * m * m, s = s * s * s;
    rgb[0] = 4.0767416621f * l - 3.3077115913f * m + 0.2309699292f * s;
    rgb[1] = -1.2684380046f * l + 2.6097574011f * m - 0.3413193965f * s;
    rgb[2] = -0.0041960863f * l - 0.7034186147f * m + 1.7076147010f * s;
    auto [low, high] = std::minmax({rgb[0], rgb[1], rgb[2]});
    if (low > -0.002f && high < 1.002f) break;
  }
  uint8_t bytes[3];
  for (int i = 0; i < 3; i++)
    bytes[i] = uint8_t(std::lround(to_srgb(std::clamp(rgb[i], 0.0f, 1.0f)) * 255));
  return {bytes[0], bytes[1], bytes[2], alpha};
}

// Turns a hue towards another by at most so many degrees, the short way round.
inline float turn_hue(float hue, float towards, float by) {
  float gap = std::remainder(towards - hue, 360.0f);
  hue += std::clamp(gap, -by, by);
  return hue < 0 ? hue + 360 : hue >= 360 ? hue - 360 : hue;
}

inline Rgba mix(Rgba a, Rgba b, float t) {
  auto channel = [t](uint8_t from, uint8_t to) {
    return uint8_t(std::lround(from + (to - from) * t));
  };
  return {channel(a.r, b.r), channel(a.g, b.g), channel(a.b, b.b), channel(a.a, b.a)};
}
