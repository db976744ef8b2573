#pragma once

// Turns a relief into pixel art: clean edges, few tones, lines between overlapping masses, and an
// outline. Pixels hold colour roles and tones, so that one picture can be used with any palette.

#include <array>
#include <vector>

#include "creatures/figure.h"

// 0 is nothing; else `ink(role, tone)`, the same again above WHITENED for a struck creature.
using Ink = uint8_t;
constexpr int TONES = 8, WHITENED = 128;
constexpr Ink ink(uint8_t colour, Tone tone) {
  return Ink(colour * TONES + tone);
}

struct Plate {
  int w = 0, h = 0;
  int foot_x = 0, foot_y = 0;  // the pixel right below-right of the anchor
  std::vector<Ink> inks;
  Ink at(int x, int y) const {
    return x < 0 || y < 0 || x >= w || y >= h ? Ink(0) : inks[size_t(y * w + x)];
  }
};

Plate finish(Figure& figure);
