#pragma once

// Small pictures as grids of letters, before they get colours: o outline, d dark, m middle, l
// light, w white, L translucent light.

#include <cmath>
#include <initializer_list>
#include <numbers>
#include <string_view>
#include <vector>

#include "engine/contains.h"
#include "engine/maths.h"

// In full precision, because a rounding error can move single cells.
constexpr double HALF_TURN = std::numbers::pi;

struct Spot {
  double x = 0, y = 0;
};
inline Spot around(Spot centre, double radius, double angle) {
  return {centre.x + radius * std::cos(angle), centre.y + radius * std::sin(angle)};
}

class LetterGrid {
 public:
  static constexpr char EMPTY = 0;

  LetterGrid(int width, int height)
      : w(width), h(height), cells_(size_t(width) * size_t(height), EMPTY) {}
  int w, h;
  char rim = 'o';  // of outlines

  char at(int x, int y) const {  // empty outside
    return x >= 0 && y >= 0 && x < w && y < h ? cells_[size_t(y * w + x)] : EMPTY;
  }
  bool has(char letter) const { return contains(cells_, letter); }
  void set(int x, int y, char letter) {
    if (x >= 0 && y >= 0 && x < w && y < h) cells_[size_t(y * w + x)] = letter;
  }
  void set(Spot at, char letter) { set(nearest(at.x), nearest(at.y), letter); }

  // Fills each cell with the letter that `choose` returns; EMPTY leaves it as it is.
  template <class Choose>
  void fill(Choose choose) {
    for (int y = 0; y < h; ++y)
      for (int x = 0; x < w; ++x)
        if (char letter = choose(x, y)) set(x, y, letter);
  }
  // Draws rows of letters on it; dots are transparent.
  void draw(std::initializer_list<std::string_view> rows);
  void box(int left, int top, int right, int bottom, char letter);  // all four included
  void disc(Spot centre, double radius, char letter);
  void line(Spot from, Spot to, char letter);
  // With a border that covers nothing.
  void thick_line(Spot from, Spot to, char core, char border);
  void arc(Spot centre, double radius, double from, double to, char letter);
  void outline();  // one cell wide, around all that is filled

 private:
  static int nearest(double v) { return int(std::floor(v + 0.5)); }
  std::vector<char> cells_;
};

// The same larger and turned, in cells as large as before and with an outline as thin.
LetterGrid reshaped(const LetterGrid& from, float size, float angle);
