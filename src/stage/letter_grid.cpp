/*
 * Draws shapes into a grid of letters and makes scaled, turned copies of it. The shapes end in
 * `set`, which ignores cells outside, so they may stick out of the grid. `reshaped` looks up each
 * new cell in the old grid, leaves out the old outline and draws a new one at the end, which keeps
 * it one cell thin at any size.
 */
#include "stage/letter_grid.h"

void LetterGrid::draw(std::initializer_list<std::string_view> rows) {
  int y = 0;
  for (std::string_view row : rows) {
    for (int x = 0; x < int(row.size()); ++x)
      if (row[size_t(x)] != '.') set(x, y, row[size_t(x)]);
    ++y;
  }
}

void LetterGrid::box(int left, int top, int right, int bottom, char letter) {
  for (int y = top; y <= bottom; ++y)
    for (int x = left; x <= right; ++x) set(x, y, letter);
}

// Distances are measured between cell positions, with the edge included: radius 1 around a whole
// cell fills that cell and its four neighbours.
void LetterGrid::disc(Spot centre, double radius, char letter) {
  fill([&](int x, int y) {
    return std::hypot(x - centre.x, y - centre.y) <= radius ? letter : EMPTY;
  });
}

namespace {

// Calls for points along a line without gaps.
template <class Act>
void along(Spot from, Spot to, Act act) {
  double dx = to.x - from.x, dy = to.y - from.y;
  // Points are at most half a cell apart: a length of 3 gives 7 steps of about 0.43. The extra 1
  // avoids a division by zero when both ends coincide.
  int steps = int(std::ceil(2 * std::hypot(dx, dy))) + 1;
  for (int i = 0; i <= steps; ++i) act(Spot{from.x + dx * i / steps, from.y + dy * i / steps});
}

}  // namespace

void LetterGrid::line(Spot from, Spot to, char letter) {
  along(from, to, [&](Spot p) { set(p, letter); });
}

void LetterGrid::thick_line(Spot from, Spot to, char core, char border) {
  along(from, to, [&](Spot p) {
    // The border goes only into empty cells, so it spares older shapes and the core drawn so far.
    // The core overwrites everything, including border cells set for earlier points.
    for (Spot side : {Spot{p.x + 1, p.y}, {p.x - 1, p.y}, {p.x, p.y + 1}, {p.x, p.y - 1}})
      if (!at(nearest(side.x), nearest(side.y))) set(side, border);
    set(p, core);
  });
}

void LetterGrid::arc(Spot centre, double radius, double from, double to, char letter) {
  // Twice the arc's length in cells, with angles in radians. The extra 2 keeps the division valid
  // for an empty arc, and `to` may be smaller than `from`.
  int steps = int(std::ceil(radius * std::abs(to - from) * 2)) + 2;
  for (int i = 0; i <= steps; ++i)
    set(around(centre, radius, from + (to - from) * i / steps), letter);
}

void LetterGrid::outline() {
  // Rim cells don't count as filled. Otherwise the outline would spread from the cells that this
  // same pass has just set.
  auto filled = [this](int x, int y) { return at(x, y) != EMPTY && at(x, y) != rim; };
  fill([&](int x, int y) {
    bool edge =
        !at(x, y) && (filled(x + 1, y) || filled(x - 1, y) || filled(x, y + 1) || filled(x, y - 1));
    return edge ? rim : EMPTY;
  });
}

namespace {

// The letter at any point within a cell. Corners belong to the neighbours where that smooths a
// diagonal edge.
char letter_at(const LetterGrid& grid, double x, double y) {
  auto letter = [&](int column, int row) {
    char found = grid.at(column, row);
    return found == grid.rim ? LetterGrid::EMPTY : found;
  };
  int column = int(std::floor(x)), row = int(std::floor(y));
  double right = x - column - 0.5, down = y - row - 0.5;
  char own = letter(column, row);
  // The diamond around the cell's centre always keeps its own letter; only the four corners beyond
  // it can change.
  if (std::abs(right) + std::abs(down) < 0.5) return own;
  int side = right < 0 ? -1 : 1, below = down < 0 ? -1 : 1;
  char beside = letter(column + side, row), under = letter(column, row + below);
  // Both neighbours at this corner must agree and differ from those opposite. At (3.9, 2.1) these
  // are cells (4, 2) and (3, 1) against (2, 2) and (3, 3).
  bool slope = beside == under && beside != letter(column - side, row) &&
               under != letter(column, row - below);
  return slope ? beside : own;
}

}  // namespace

LetterGrid reshaped(const LetterGrid& from, float size, float angle) {
  double cosine = std::cos(angle), sine = std::sin(angle);
  // Leaves room for the outline, and keeps the parity of the size, or thin shapes would lose their
  // core.
  auto side = [&](double length, int before) {
    int needed = int(std::ceil(length * size)) + 2;
    // With length 5 and size 2, 12 cells are needed, and 13 are taken because 5 is odd.
    return needed + (needed + before) % 2;
  };
  LetterGrid to(side(std::abs(cosine) * from.w + std::abs(sine) * from.h, from.w),
                side(std::abs(sine) * from.w + std::abs(cosine) * from.h, from.h));
  to.fill([&](int x, int y) {
    // Goes backwards from the centre of each new cell to a point in the old grid, so no holes
    // appear. `size` must not be 0.
    double right = (x + 0.5 - to.w / 2.0) / size, down = (y + 0.5 - to.h / 2.0) / size;
    return letter_at(from, from.w / 2.0 + right * cosine + down * sine,
                     from.h / 2.0 - right * sine + down * cosine);
  });
  to.rim = from.rim;
  if (from.has(from.rim)) to.outline();
  return to;
}
