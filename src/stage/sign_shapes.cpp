/*
 * Paints small signs for effects, letter by letter, into grids. Each painter gets a grid and the
 * number of the frame, and later strokes replace earlier ones, so highlights come after the body.
 * The table at the end ties every painter to its shape, its size and its frames, and is what the
 * rest of the program gets.
 */
#include "stage/effect_shapes.h"

namespace {

using enum Flight;
using S = EffectShape;
using Grid = LetterGrid;
constexpr char EMPTY = Grid::EMPTY;

void paint_star(Grid& g, int f) {
  // The star twinkles by trading lengths: long arms with short diagonals, then shorter arms with
  // longer diagonals.
  int arm = f ? 3 : 4, slant = f ? 2 : 1;
  for (int i = -arm; i <= arm; ++i) {
    char letter = std::abs(i) == arm ? 'm' : 'l';
    g.set(5 + i, 5, letter);
    g.set(5, 5 + i, letter);
  }
  for (int i = -slant; i <= slant; ++i) {
    g.set(5 + i, 5 + i, 'l');
    g.set(5 + i, 5 - i, 'l');
  }
  g.box(4, 5, 6, 5, 'w');
  g.box(5, 4, 5, 6, 'w');
}

void paint_heart(Grid& g, int) {
  // Its 8 rows of 9 letters must match the size in `ROWS`, because `fill` looks up each cell of
  // the grid here.
  constexpr const char* PICTURE[] = {".ll...ll.", "lwll.llll", "lllllllll", "lllllllll",
                                     ".lllllll.", "..lllll..", "...lll...", "....l...."};
  g.fill([&](int x, int y) { return PICTURE[y][x] == '.' ? EMPTY : PICTURE[y][x]; });
  g.outline();
}

void paint_plus(Grid& g, int f) {
  g.fill([](int x, int y) {
    int right = std::abs(x - 4), down = std::abs(y - 4);
    return std::min(right, down) <= 1 && right + down <= 5 ? 'l' : EMPTY;
  });
  g.box(4, 3, 4, 4, 'w');
  g.set(3, 4, 'w');
  // The sparks in two corners are set before the outline, so they are part of what it works on.
  if (f) {
    g.set(0, 0, 'm');
    g.set(8, 8, 'm');
  }
  g.outline();
}

void paint_note(Grid& g, int) {
  g.arc({1, 5}, 2.2, -0.7, 0.7, 'w');
  g.arc({1, 5}, 4.6, -0.6, 0.6, 'l');
  g.arc({1, 5}, 7.2, -0.5, 0.5, 'm');
}

void paint_arrow(Grid& g, int) {
  for (int y = 0; y <= 3; ++y) g.box(3 - y, y, 3 + y, y, 'l');
  g.box(2, 4, 4, 8, 'm');
  // Lights the left edge: column 1 in row 2 of the head, column 2 all along the shaft.
  for (int y = 0; y <= 8; ++y) g.set(y <= 3 ? 3 - y : 2, y, 'w');
  g.outline();
}

void paint_chevron(Grid& g, int f) {
  for (int i = 0; i < 3; ++i) {
    // Each frame moves the three chevrons by one pixel. In the last, the foremost starts at 11 and
    // its tip reaches 14, the final column.
    double x = 1 + 4 * i + f;
    char border = i == 2 ? 'm' : 'd';
    g.thick_line({x, 1}, {x + 3, 5}, "mlw"[i], border);
    g.thick_line({x, 9}, {x + 3, 5}, "mlw"[i], border);
  }
}

void paint_streak(Grid& g, int) {
  // Four columns share a letter, so column 14 gets the last one. The grid can't be wider than 16
  // without running past the letters.
  for (int x = 0; x < g.w; ++x) g.set(x, 2, "dmlw"[x / 4]);
  g.box(7, 1, 12, 1, 'l');
  g.box(7, 3, 12, 3, 'm');
  g.set(13, 1, 'w');
  g.set(13, 3, 'w');
}

void paint_ring(Grid& g, int f) {
  g.fill([&](int x, int y) {
    double d = std::hypot(x - 6, y - 6);
    if (std::abs(d - (5 + 0.6 * f)) < 0.75) return 'm';
    return std::abs(d - (3 + 0.5 * f)) < 0.7 ? 'l' : EMPTY;
  });
  g.set(6, 6, 'w');
}

void paint_twinring(Grid& g, int f) {
  g.fill([&](int x, int y) {
    bool left = std::abs(std::hypot(x - 4.6, y - 6) - 3.6) < 0.7;
    bool right = std::abs(std::hypot(x - 8.4, y - 6) - 3.6) < 0.7;
    // Where the rings cross, near rows 3 and 9, they are brightest. The frame changes only the
    // letter of the remainder.
    if (left && right) return 'w';
    return left || right ? (f ? 'l' : 'm') : EMPTY;
  });
  g.set(7, 6, 'w');
}

void paint_rune(Grid& g, int f) {
  g.fill([&](int x, int y) {
    int d = std::abs(x - 5) + std::abs(y - 5);
    // Distances are counted along rows and columns, which gives diamonds. Only the four corners
    // are 10 away, and they light up in the second frame.
    return d == 5 ? 'm' : d == 3 ? 'l' : d == 0 ? 'w' : f && d == 10 ? 'l' : EMPTY;
  });
}

// Width, height and number of frames come after the shape. Painters use fixed coordinates, so a
// new size needs changes in both places.
constexpr ShapeRow ROWS[] = {
    {S::star, 11, 11, 2, spinning, paint_star},
    {S::heart, 9, 8, 1, upright, paint_heart},
    {S::plus, 9, 9, 2, upright, paint_plus},
    {S::note, 11, 11, 1, ahead, paint_note},
    {S::arrow, 7, 9, 1, upright, paint_arrow},
    {S::chevron, 15, 11, 3, ahead, paint_chevron},
    {S::streak, 15, 5, 1, ahead, paint_streak},
    {S::ring, 13, 13, 2, upright, paint_ring},
    {S::twinring, 13, 13, 2, spinning, paint_twinring},
    {S::rune, 11, 11, 2, spinning, paint_rune},
};

}  // namespace

const std::span<const ShapeRow> SIGN_SHAPES = ROWS;
