// Simple shapes: flat ones of one material in one tone, balls, and boards.

#include "engine/random.h"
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

// panel iron 3,4 40x20 round=2: a raised plate with round corners. With a tone (iron.deep) it is
// flat; frame=5 leaves all but a frame of that width empty.
void paint_panel(const Painting& p) {
  bool flat = p.line.peek().find('.') != std::string::npos;
  Cell ink = p.recipes.ink(p.line);
  Vec2 at = p.point(), size = p.line.size();
  int w = int(size.x), h = int(size.y), round = p.line.whole("round", 2, 0, 40);
  int frame = p.line.whole("frame", 0, 0, 100);
  auto set_in = [&](int row) {  // by how much a corner cuts this row short
    double up = round - std::min(row, h - 1 - row) - 0.5;
    return up <= 0 ? 0 : int(std::lround(round - std::sqrt(round * round - up * up)));
  };
  auto covers = [&](int x, int y) {
    return y >= 0 && y < h && x >= set_in(y) && x < w - set_in(y) &&
           (frame == 0 || std::min({x, y, w - 1 - x, h - 1 - y}) < frame);
  };
  for (int y = 0; y < h; ++y) {
    for (int x = 0; x < w; ++x) {
      if (!covers(x, y)) continue;
      Cell cell = ink;
      if (!flat)
        cell.tone = !covers(x, y - 1) || !covers(x - 1, y) ? Tone::light
                    : !covers(x, y + 1)                    ? Tone::deep
                    : !covers(x + 1, y)                    ? Tone::shade
                                                           : Tone::base;
      p.part.set(int(at.x) + x, int(at.y) + y, cell);
    }
  }
}

// oval slate 20,12 9x4: centre and half sizes. hole=0.8 leaves the inner part empty, from=180
// to=270 all but that arc (degrees, clockwise from the right), fade=0.1 every other pixel of the
// rim.
void paint_oval(const Painting& p) {
  Cell ink = p.recipes.ink(p.line);
  Vec2 centre = p.point(), half = p.line.size();
  double hole = p.line.number("hole", 0, 0, 1), fade = 1 - p.line.number("fade", 0, 0, 1);
  double from = p.line.number("from", 0, 0, 360), to = p.line.number("to", 360, 0, 720);
  for (int y = 0; y < p.part.h; ++y) {
    for (int x = 0; x < p.part.w; ++x) {
      double dx = (x - centre.x) / half.x, dy = (y - centre.y) / half.y;
      double d = dx * dx + dy * dy;
      if (d >= 1 || d < hole * hole || (d >= fade * fade && (x + y) % 2)) continue;
      double turn = std::atan2(dy, dx) * 180 / PI;
      if (turn < from) turn += 360;
      if (turn >= from && turn <= to) p.part.set(x, y, ink);
    }
  }
}

// ball amber 20,12 9x7: centre and half sizes. lobes=9 deep=0.1 gives it a curly rim, as fur has.
void paint_ball(const Painting& p) {
  const Material* of = p.material();
  Vec2 centre = p.point(), half = p.line.size();
  double lobes = p.line.number("lobes", 0, 0, 100), deep = p.line.number("deep", 0.1, 0, 1);
  for (int y = 0; y < p.part.h; ++y) {
    for (int x = 0; x < p.part.w; ++x) {
      double dx = (x - centre.x) / half.x, dy = (y - centre.y) / half.y;
      double rim = 1 - deep * (lobes > 0 ? 0.5 + 0.5 * std::cos(lobes * std::atan2(dy, dx)) : 0);
      double d = (dx * dx + dy * dy) / (rim * rim);
      if (d >= 1) continue;
      double light = light_on(dx, dy, std::sqrt(1 - d));
      p.part.set(x, y,
                 {of, light > 0.93    ? Tone::light
                      : light > 0.4   ? Tone::base
                      : light > -0.02 ? Tone::shade
                                      : Tone::deep});
    }
  }
}

// boards oak 3,4 40x20 wide=8 seed=1: lying ones; upright=1 stands them up.
void paint_boards(const Painting& p) {
  const Material* of = p.material();
  Vec2 at = p.point(), size = p.line.size();
  int wide = p.line.whole("wide", 8, 2, 100);
  bool upright = p.line.whole("upright", 0, 0, 1) == 1;
  Random random(uint64_t(p.line.whole("seed", 1, 0, 1000)));
  int across = int(upright ? size.x : size.y), along = int(upright ? size.y : size.x);
  auto set = [&](int board, int far, Cell cell) {
    if (board < across && far >= 0 && far < along)
      p.part.set(int(at.x) + (upright ? board : far), int(at.y) + (upright ? far : board), cell);
  };
  for (int from = 0; from < across; from += wide) {
    Cell wood{of, random.chance(0.35f) ? Tone::shade : Tone::base};
    for (int i = 0; i < wide; ++i)
      for (int far = 0; far < along; ++far)
        set(from + i, far, i == 0 ? lighter(wood) : i == wide - 1 ? Cell{of, Tone::deep} : wood);
    for (int grain = along * wide / 60; grain > 0; --grain) {
      int row = from + random.between(1, std::max(1, wide - 3)), start = random.below(along);
      for (int i = random.between(2, 6); i > 0; --i) set(row, start + i, darker(wood));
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
