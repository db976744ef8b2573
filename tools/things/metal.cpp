// What people build: boxes, plates of steel, tanks of glass and tiled floors.

#include "engine/random.h"
#include "things/ops.h"

namespace {

// As a thing in the light from the upper left: act(x, y, its tone there).
template <class Tell>
void fill_in(const Painting& p, const Material* of, Vec2 at, Vec2 size, Tell tell) {
  for (int y = 0; y < int(size.y); ++y)
    for (int x = 0; x < int(size.x); ++x)
      p.part.set(int(at.x) + x, int(at.y) + y, {of, tell(x, y)});
}

}  // namespace

// box oak 2,4 30x20 top=5: so many rows are its upper side, the others its front.
void paint_box(const Painting& p) {
  const Material* of = p.material();
  Vec2 at = p.point(), size = p.line.size();
  int w = int(size.x), h = int(size.y), top = p.line.whole("top", 4, 0, h);
  int shaded = std::max(1, w / 14);
  fill_in(p, of, at, size, [&](int x, int y) {
    if (y < top) return y == top - 1 || x >= w - shaded ? Tone::base : Tone::light;
    if (y == top && top > 0) return Tone::deep;
    if (y == h - 1) return Tone::deep;
    return x >= w - shaded ? Tone::shade : x == 0 ? Tone::light : Tone::base;
  });
}

// plate steel 3,4 40x30 bolts=3: a sheet of metal with a glare on it, and a bolt so far from each
// corner.
void paint_plate(const Painting& p) {
  const Material* of = p.material();
  Vec2 at = p.point(), size = p.line.size();
  int w = int(size.x), h = int(size.y), bolts = p.line.whole("bolts", 0, 0, 20);
  fill_in(p, of, at, size, [&](int x, int y) {
    int right = w - 1 - x, below = h - 1 - y;
    if (bolts > 0 && std::min(x, right) == bolts && std::min(y, below) == bolts) return Tone::deep;
    if (x == 0 || y == 0) return Tone::light;
    if (right == 0 || below == 0) return Tone::shade;
    int slant = x + y - (w + h) / 3;
    return (slant >= 0 && slant < 3) || (slant >= 6 && slant < 7) ? Tone::light : Tone::base;
  });
}

// tank sky 3,4 26x40 full=0.8 glass=ice: a round glass with something in it.
void paint_tank(const Painting& p) {
  const Material* of = p.material();
  const Material* glass = p.recipes.material(p.line, p.line.option("glass", "ice"));
  const Material* empty = p.recipes.material(p.line, p.line.option("empty", "coal"));
  Vec2 at = p.point(), size = p.line.size();
  int w = int(size.x), h = int(size.y);
  int level = int(double(h) * (1 - p.line.number("full", 0.8, 0, 1)));
  for (int y = 0; y < h; ++y) {
    for (int x = 0; x < w; ++x) {
      float across = (float(x) + 0.5f) / size.x;
      Cell cell{of, across < 0.62f ? Tone::base : across < 0.86f ? Tone::shade : Tone::deep};
      if (y < level) cell = {empty, Tone::deep};
      if (y == level || y == level + 1) cell = {of, Tone::light};
      if (x == 0 || x == w - 1) cell = {glass, x ? Tone::deep : Tone::shade};
      if (x == 3 && y > 2 && y < h - 4) cell = {glass, Tone::glint};
      bool bubble = y > level + 3 && hash_unit(x, y, w) < 0.02;
      if (bubble && x > 4 && x < w - 2) cell = {of, Tone::glint};
      p.part.set(int(at.x) + x, int(at.y) + y, cell);
    }
  }
}

// tiles tile 0,0 360x250 size=24 some=tile_old: a floor that was laid in rows.
void paint_tiles(const Painting& p) {
  const Material* of = p.material();
  Vec2 at = p.point(), area = p.line.size();
  int size = p.line.whole("size", 24, 4, 100);
  std::string second = p.line.option("some", "");
  const Material* some = second.empty() ? of : p.recipes.material(p.line, second);
  constexpr double OTHER_TILE_CHANCE = 0.2;
  for (int y = 0; y < int(area.y); ++y) {
    for (int x = 0; x < int(area.x); ++x) {
      int right = x % size, below = y % size;
      bool other = hash_unit(x / size, y / size, 7) < OTHER_TILE_CHANCE;
      Tone tone = right == 0 || below == 0                 ? Tone::deep
                  : right == 1 || below == 1               ? Tone::light
                  : right == size - 1 || below == size - 1 ? Tone::shade
                                                           : Tone::base;
      p.part.set(int(at.x) + x, int(at.y) + y, {other ? some : of, tone});
    }
  }
}
