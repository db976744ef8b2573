#include "engine/pixel_letters.h"

#include <algorithm>
#include <cmath>

namespace {

struct Dot {
  int x, y;
};

int round_to_int(float v) {
  return int(std::floor(v + 0.5f));
}

// The new position of column `i`, symmetric so that letters such as A and o stay even. `outwards`
// rounds halves towards the edge, which leaves more room between thick strokes.
int column_at(int i, int last, int width, bool outwards) {
  if (2 * i > last) return width - column_at(last - i, last, width, outwards);
  return last ? (2 * i * width + last - outwards) / (2 * last) : 0;
}

// All ink, like a full stop or a middle dot.
bool is_square(const Pixels& dots) {
  for (int y = 0; y < dots.h; ++y)
    for (int x = 0; x < dots.w; ++x)
      if (!dots.at(x, y).a) return false;
  return dots.w == dots.h;
}

// As wide as it is high.
Pixels narrowed(const Pixels& square) {
  Pixels made(std::min(square.w, square.h), square.h);
  for (int y = 0; y < made.h; ++y)
    for (int x = 0; x < made.w; ++x) made.at(x, y) = square.at(x, y);
  return made;
}

struct Paper {
  Pixels& pixels;
  const LetterPen& pen;

  // Draws a line without gaps. Diagonal neighbours count as connected.
  void line(Dot from, Dot to) {
    int length = std::max(std::abs(to.x - from.x), std::abs(to.y - from.y));
    int steps = std::max(1, (length + pen.h - 1) / pen.h);
    for (int i = 0; i <= steps; ++i) {
      float part = float(i) / float(steps);
      int x = round_to_int(float(from.x) + float(to.x - from.x) * part);
      int y = round_to_int(float(from.y) + float(to.y - from.y) * part);
      for (int dy = 0; dy < pen.h; ++dy)
        for (int dx = 0; dx < pen.w; ++dx) pixels.set(x + dx, y + dy, {255, 255, 255, 255});
    }
  }
};

}  // namespace

LetterPen letter_pen(float scale, bool bold) {
  int stroke = int(std::sqrt(scale * scale + 0.25f) + 0.5f);  // the nearer one in proportion
  if (!bold) return {scale, scale, stroke, stroke};
  int thick = stroke + std::max(1, round_to_int(scale / 2));
  // Ensures that strokes with one empty column between them never touch.
  return {std::max(scale, float(thick + 1) / 2), scale, thick, stroke};
}

WrittenLetter write_letter(const Pixels& dots, int above, const LetterPen& pen) {
  if (dots.w == 0 || dots.h == 0) return {};
  int width = round_to_int(float(dots.w - 1) * pen.across);
  // Rows are measured from the base line, so that they are at the same height in all letters.
  auto height_of = [&](int row) { return round_to_int(float(above - 1 - row) * pen.down); };
  int top = height_of(0);
  auto place = [&](int x, int y) {
    return Dot{column_at(x, dots.w - 1, width, pen.w > pen.h), top - height_of(y)};
  };
  auto ink = [&](int x, int y) { return dots.get(x, y).a > 0; };

  WrittenLetter letter{Pixels(width + pen.w, top - height_of(dots.h - 1) + pen.h), top + pen.h};
  Paper paper{letter.picture, pen};
  for (int y = 0; y < dots.h; ++y) {
    for (int x = 0; x < dots.w; ++x) {
      if (!ink(x, y)) continue;
      Dot here = place(x, y);
      bool right = ink(x + 1, y), below = ink(x, y + 1);
      paper.line(here, right ? place(x + 1, y) : here);
      if (below) paper.line(here, place(x, y + 1));
      if (right && below && ink(x + 1, y + 1)) {
        for (int i = here.y; i < place(x, y + 1).y; ++i)
          paper.line({here.x, i}, {place(x + 1, y).x, i});
      }
      if (!right && !below && ink(x + 1, y + 1)) paper.line(here, place(x + 1, y + 1));
      if (!below && !ink(x - 1, y) && ink(x - 1, y + 1)) paper.line(here, place(x - 1, y + 1));
    }
  }
  if (is_square(dots)) letter.picture = narrowed(letter.picture);
  return letter;
}
