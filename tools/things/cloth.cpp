// Curtains.

#include "engine/random.h"
#include "things/ops.h"

// folds velvet 3,4 60x200 wide=9 seed=1: cloth that hangs down, in folds of about that width.
void paint_folds(const Painting& p) {
  const Material* of = p.material();
  Vec2 at = p.point(), size = p.line.size();
  int wide = p.line.whole("wide", 9, 4, 100);
  Random random(uint64_t(p.line.whole("seed", 1, 0, 1000)));
  for (int x = 0; x < int(size.x);) {
    // For 9 the width varies by 2 either way. Even the smallest, 4, leaves at least 3 columns, so
    // x always moves on.
    int fold = wide + random.between(-wide / 4, wide / 4);
    for (int i = 0; i < fold && x < int(size.x); ++i, ++x) {
      // In a fold of 9 columns, 0 and 1 are base, 2 is light, 3 to 5 base, 6 and 7 shade and 8
      // deep, which sets a dark crease before the next fold.
      float across = float(i) / float(fold);
      Tone tone = across < 0.15f   ? Tone::base
                  : across < 0.32f ? Tone::light
                  : across < 0.6f  ? Tone::base
                  : across < 0.85f ? Tone::shade
                                   : Tone::deep;
      for (int y = 0; y < int(size.y); ++y) p.part.set(int(at.x) + x, int(at.y) + y, {of, tone});
    }
  }
}
