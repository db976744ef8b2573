#pragma once

// Generates a boulder with light and dark facets, like broken stone.

#include <cstddef>
#include <cstdint>
#include <vector>

struct Boulder {
  int w, h;
  std::vector<int8_t> tones;  // from 0, deep, to 4, a glint; -1 outside
  int at(int x, int y) const {
    return x >= 0 && y >= 0 && x < w && y < h ? tones[std::size_t(y * w + x)] : -1;
  }
};
Boulder carve_boulder(int w, int h, int seed);
