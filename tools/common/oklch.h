#pragma once

// Colours by what the eye sees, for the painters: steps of equal lightness look equally large, and
// a shadow can turn its hue without turning brown.

#include <algorithm>
#include <cmath>

#include "engine/pixels.h"

struct Oklch {
  double l = 0;  // 0 black to 1 white
  double c = 0;  // 0 grey, 0.1 earthy, 0.2 loud
  double h = 0;  // degrees: 30 red, 95 yellow, 145 green, 265 blue
};

inline Oklch to_oklch(Rgba colour) {
  auto linear = [](uint8_t value) {
    double v = value / 255.0;
    return v <= 0.04045 ? v / 12.92 : std::pow((v + 0.055) / 1.055, 2.4);
  };
  double r = linear(colour.r), g = linear(colour.g), b = linear(colour.b);
  double l = std::cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b);
  double m = std::cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b);
  double s = std::cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b);
  double light = 0.2104542553 * l + 0.7936177850 * m - 0.0040720468 * s;
  double a = 1.9779984951 * l - 2.4285922050 * m + 0.4505937099 * s;
  double bb = 0.0259040371 * l + 0.7827717662 * m - 0.8086757660 * s;
  double hue = std::atan2(bb, a) * 180 / M_PI;
  return {light, std::hypot(a, bb), hue < 0 ? hue + 360 : hue};
}

// A colour that no screen can show keeps its lightness and hue and loses chroma.
inline Rgba to_rgba(Oklch colour, uint8_t alpha = 255) {
  double light = std::clamp(colour.l, 0.0, 1.0), turn = colour.h * M_PI / 180;
  for (double c = std::max(colour.c, 0.0);; c = c < 0.004 ? 0 : c - 0.004) {
    double a = c * std::cos(turn), b = c * std::sin(turn);
    auto cube = [](double v) { return v * v * v; };
    double l = cube(light + 0.3963377774 * a + 0.2158037573 * b);
    double m = cube(light - 0.1055613458 * a - 0.0638541728 * b);
    double s = cube(light - 0.0894841775 * a - 1.2914855480 * b);
    double rgb[3] = {4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
                     -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
                     -0.0041960863 * l - 0.7034186147 * m + 1.7076147010 * s};
    auto [low, high] = std::minmax({rgb[0], rgb[1], rgb[2]});
    if (c > 0 && (low < -0.0005 || high > 1.0005)) continue;
    auto byte = [](double v) {
      v = std::clamp(v, 0.0, 1.0);
      v = v <= 0.0031308 ? v * 12.92 : 1.055 * std::pow(v, 1 / 2.4) - 0.055;
      return uint8_t(std::lround(v * 255));
    };
    return {byte(rgb[0]), byte(rgb[1]), byte(rgb[2]), alpha};
  }
}

// Turns a hue toward another by the shorter way and never past it.
inline double turn_hue(double hue, double toward, double degrees) {
  double way = std::remainder(toward - hue, 360);
  return hue + std::clamp(way, -degrees, degrees);
}
