#include "engine/pixel_letters.h"

#include <algorithm>
#include <cmath>

namespace {

struct Dot {
  int x, y;
};

// Of two widths the one that is nearer in proportion.
int pen_for(float scale) {
  return int(std::sqrt(scale * scale + 0.25f) + 0.5f);
}

int round_to_int(float v) {
  return int(std::floor(v + 0.5f));
}

// Where column `i` comes to lie, mirrored in the middle so that an A or an o stays even.
int column_at(int i, int last, int width) {
  if (2 * i > last) return width - column_at(last - i, last, width);
  return last ? (2 * i * width + last) / (2 * last) : 0;
}

struct Pen {
  Pixels& paper;
  int width;

  // Sets the pen down so often that no gap stays. Dots that touch by their corners need no more.
  void line(Dot from, Dot to) {
    int length = std::max(std::abs(to.x - from.x), std::abs(to.y - from.y));
    int steps = std::max(1, (length + width - 1) / width);
    for (int i = 0; i <= steps; ++i) {
      float part = float(i) / float(steps);
      int x = round_to_int(float(from.x) + float(to.x - from.x) * part);
      int y = round_to_int(float(from.y) + float(to.y - from.y) * part);
      for (int dy = 0; dy < width; ++dy)
        for (int dx = 0; dx < width; ++dx) paper.set(x + dx, y + dy, {255, 255, 255, 255});
    }
  }
};

}  // namespace

WrittenLetter write_letter(const Pixels& dots, int above, float scale) {
  if (dots.w == 0 || dots.h == 0) return {};
  int width = round_to_int(float(dots.w - 1) * scale), pen_width = pen_for(scale);
  // Rows are counted from the base line, so that all letters have them at the same height.
  auto height_of = [&](int row) { return round_to_int(float(above - 1 - row) * scale); };
  int top = height_of(0);
  auto place = [&](int x, int y) {
    return Dot{column_at(x, dots.w - 1, width), top - height_of(y)};
  };
  auto ink = [&](int x, int y) { return dots.get(x, y).a > 0; };

  WrittenLetter letter{Pixels(width + pen_width, top - height_of(dots.h - 1) + pen_width),
                       top + pen_width};
  Pen pen{letter.picture, pen_width};
  for (int y = 0; y < dots.h; ++y) {
    for (int x = 0; x < dots.w; ++x) {
      if (!ink(x, y)) continue;
      Dot here = place(x, y);
      bool right = ink(x + 1, y), below = ink(x, y + 1);
      pen.line(here, right ? place(x + 1, y) : here);
      if (below) pen.line(here, place(x, y + 1));
      if (right && below && ink(x + 1, y + 1)) {
        for (int i = here.y; i < place(x, y + 1).y; ++i)
          pen.line({here.x, i}, {place(x + 1, y).x, i});
      }
      if (!right && !below && ink(x + 1, y + 1)) pen.line(here, place(x + 1, y + 1));
      if (!below && !ink(x - 1, y) && ink(x - 1, y + 1)) pen.line(here, place(x - 1, y + 1));
    }
  }
  return letter;
}
