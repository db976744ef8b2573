// Flat shapes: one material in one tone.

#include "things/ops.h"

std::vector<Vec2> Painting::corners() const {
  std::vector<Vec2> all;
  while (line.more()) all.push_back(point());
  if (all.size() < 3) line.fail("an area needs three corners");
  return all;
}

bool is_between(const std::vector<Vec2>& corners, Vec2 at) {
  bool in = false;
  Vec2 a = corners.back();
  for (Vec2 b : corners) {
    if ((a.y > at.y) != (b.y > at.y) && at.x < (b.x - a.x) * (at.y - a.y) / (b.y - a.y) + a.x)
      in = !in;
    a = b;
  }
  return in;
}

// dots gold.light 3,4 5,6 ...
void paint_dots(const Painting& p) {
  Cell ink = p.recipes.ink(p.line);
  do {
    Vec2 at = p.point();
    p.part.set(int(at.x), int(at.y), ink);
  } while (p.line.more());
}

// bar slate.shade 3,4 10x2
void paint_bar(const Painting& p) {
  Cell ink = p.recipes.ink(p.line);
  Vec2 at = p.point(), size = p.line.size();
  for (int y = 0; y < int(size.y); ++y)
    for (int x = 0; x < int(size.x); ++x) p.part.set(int(at.x) + x, int(at.y) + y, ink);
}

// oval slate 20,12 9x4: centre and half sizes. hole=0.8 leaves the inner part empty.
void paint_oval(const Painting& p) {
  Cell ink = p.recipes.ink(p.line);
  Vec2 centre = p.point(), half = p.line.size();
  double hole = p.line.number("hole", 0, 0, 1);
  for (int y = 0; y < p.part.h; ++y) {
    for (int x = 0; x < p.part.w; ++x) {
      double dx = (x - centre.x) / half.x, dy = (y - centre.y) / half.y;
      double d = dx * dx + dy * dy;
      if (d < 1 && d >= hole * hole) p.part.set(x, y, ink);
    }
  }
}

// area slate 0,0 9,0 5,8 ...: the corners of any shape.
void paint_area(const Painting& p) {
  Cell ink = p.recipes.ink(p.line);
  std::vector<Vec2> corners = p.corners();
  for (int y = 0; y < p.part.h; ++y)
    for (int x = 0; x < p.part.w; ++x)
      if (is_between(corners, {float(x), float(y)})) p.part.set(x, y, ink);
}

// rim bark.line: a border of one pixel around everything so far.
void paint_rim(const Painting& p) {
  Cell ink = p.recipes.ink(p.line);
  for (int y = 0; y < p.part.h; ++y)
    for (int x = 0; x < p.part.w; ++x)
      for (int i = 0; i < 9 && !p.below.get(x, y); ++i)
        if (p.below.get(x + i % 3 - 1, y + i / 3 - 1)) p.part.set(x, y, ink);
}
