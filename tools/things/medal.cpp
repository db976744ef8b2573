// Turns a flat shape into a medal, or into the hollow where that medal will lie.

#include "things/ops.h"

namespace {

enum class Rim { none, lit, dark };

// Which cells lie at the shape's edge, and whether light falls on that edge.
Rim rim_of(const Paper& shape, int x, int y) {
  if (!shape.get(x, y - 1) || !shape.get(x - 1, y)) return Rim::lit;
  return !shape.get(x, y + 1) || !shape.get(x + 1, y) ? Rim::dark : Rim::none;
}

template <class Paint>
void strike(const Painting& p, const Paint& cell) {
  for (int y = 0; y < p.part.h; ++y)
    for (int x = 0; x < p.part.w; ++x)
      if (p.below.get(x, y)) p.part.set(x, y, cell(x, y, rim_of(p.below, x, y)));
}

}  // namespace

// gild gold: a golden rim around everything so far, a groove behind it, and light in slanted bands.
// Only what has its base tone is lit; details stay as they are.
void gild(const Painting& p) {
  const Material* gold = p.material();
  strike(p, [&](int x, int y, Rim rim) {
    Cell here = p.below.get(x, y);
    if (rim == Rim::lit) return Cell{gold, p.below.get(x - 1, y) ? Tone::glint : Tone::light};
    if (rim == Rim::dark) return Cell{gold, p.below.get(x + 1, y) ? Tone::shade : Tone::base};
    if (here.tone != Tone::base) return here;
    bool groove = rim_of(p.below, x - 1, y) == Rim::lit || rim_of(p.below, x, y - 1) == Rim::lit;
    float slant = float(x + y) / float(p.below.w + p.below.h);
    here.tone = groove         ? Tone::deep
                : slant < 0.4f ? Tone::light
                : slant < 0.6f ? Tone::base
                               : Tone::shade;
    return here;
  });
}

// press velvet: everything so far as a hollow in cloth.
void press(const Painting& p) {
  const Material* cloth = p.material();
  strike(p, [&](int x, int y, Rim rim) {
    Tone drawn = p.below.get(x, y).tone;
    return Cell{cloth, rim == Rim::lit       ? Tone::line
                       : rim == Rim::dark    ? Tone::light
                       : drawn == Tone::base ? Tone::deep
                                             : Tone::shade};
  });
}
