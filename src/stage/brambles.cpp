// Paints bramble bushes: thorny canes over dark leaves, with flowers and berries.

#include <string_view>

#include "engine/random.h"
#include "stage/cane.h"
#include "stage/sprites.h"

namespace {

// The thorns, leaves, flower and berry are placed by step number, so they depend on STEPS: with
// fewer than 60 the berry would be missing.
constexpr int WIDTH = 38, HEIGHT = 27, FOOT = HEIGHT - 3, STEPS = 60;

// The nearest last.
constexpr Cane CANES[BRAMBLE_LOOKS][5] = {
    {{11, 0, 8, 27, 27, 17},
     {28, 0, 33, 28, 12, 17},
     {9, 0, 1, 20, 3, 5},
     {29, 0, 22, 30, 6, 9},
     {14, 0, 22, 21, 34, 3}},
    {{24, 0, 33, 28, 13, 16},
     {8, 0, 10, 30, 29, 13},
     {29, 0, 37, 20, 34, 4},
     {10, 0, 22, 27, 32, 8},
     {23, 0, 14, 20, 4, 3}},
};

// Letters are leaves from light to dark, f and m a flower, b and c a berry.
using Drawing = std::array<std::string_view, 4>;
// The flower and berry have three rows; the fourth string_view stays empty, and put draws nothing
// for it.
constexpr Drawing LEFT_LEAF{".zz.", "zzyy", "zxyy", ".yy."},
    RIGHT_LEAF{".zz.", "zzzy", "yyxy", ".yy."}, FLOWER{".f.", "fmf", ".f."},
    BERRY{"bb.", "bcc", ".cc"};

struct Colours {
  explicit Colours(const BiomePalette& c)
      : gap(between(c.leaf[0], c.wall_edge, 0.7f)),
        dark(shade(c.trunk[0], -0.2)),
        bark(between(c.trunk[1], {0xa8, 0x4c, 0x38, 255}, 0.35f)),
        lit(shade(bark, 0.28)),
        leaf(c.leaf),
        flower(c.flowers[1]),
        middle(c.flowers[0]) {}
  // Not for '.', which would get the same colour as c; put skips it before asking.
  Rgba of(char letter) const {
    switch (letter) {
      case 'x':
        return leaf[0];
      case 'y':
        return leaf[1];
      case 'z':
        return leaf[2];
      case 'f':
        return flower;
      case 'm':
        return middle;
      case 'b':
        return {0x8a, 0x3a, 0x6a, 255};
      default:
        return {0x4a, 0x1e, 0x48, 255};
    }
  }
  // Members are initialised in this order, and lit is derived from bark, so bark must stay before
  // it.
  Rgba gap, dark, bark, lit;
  std::array<Rgba, 4> leaf;
  Rgba flower, middle;
};

void put(Pixels& to, int left, int top, const Drawing& drawing, const Colours& colours,
         float shaded = 0) {
  for (size_t y = 0; y < drawing.size(); ++y)
    for (size_t x = 0; x < drawing[y].size(); ++x)
      if (drawing[y][x] != '.')
        to.set(left + int(x), top + int(y),
               between(colours.of(drawing[y][x]), colours.gap, shaded));
}

void paint_heap(Pixels& to, const Colours& colours) {
  constexpr double RADIUS = 17;
  // The part is compared with the squared distance: 0.85 gives a half disc with a radius of about
  // 15.7 pixels, 0.95 one of about 16.6.
  auto inside = [&](int x, int y, double part) {
    double dx = (x - WIDTH / 2 + 0.5) / RADIUS, dy = (FOOT - y) / RADIUS;
    return dx * dx + dy * dy < part;
  };
  for (int y = 0; y <= FOOT; ++y)
    for (int x = 1; x < WIDTH - 1; ++x)
      if (inside(x, y, 0.85)) to.set(x, y, colours.gap);
  // Odd rows start two pixels further right, so that leaves don't line up. The shading goes from
  // 0.35 in the top row to 0.5 in the sixth. The hashes take only the position, so the heap is the
  // same for each look.
  for (int row = 0, y = 5; y < FOOT - 1; y += 3, ++row)
    for (int x = 1 + row % 2 * 2; x < WIDTH - 4; x += 5) {
      int left = x + int(2 * hash_unit(x, y, 51)), top = y + int(2 * hash_unit(x, y, 52));
      bool other = hash_unit(x, y, 53) < 0.5;
      if (inside(left + 2, top + 1, 0.95))
        put(to, left, top, other ? LEFT_LEAF : RIGHT_LEAF, colours, 0.35f + 0.03f * float(row));
    }
}

void paint_cane(Pixels& to, const Cane& cane, const Colours& colours) {
  // The cane is walked three times because the marks of neighbouring steps overlap. First a dark
  // margin separates it from what lies behind, then come thorns, bark and shadow, and the light
  // edge is last so that no later step covers it.
  follow(cane, FOOT, STEPS, [&](int, int x, int y) {
    for (int dx = -1; dx <= 2; ++dx)
      for (int dy = -1; dy <= 2; ++dy) to.set(x + dx, y + dy, colours.gap);
  });
  follow(cane, FOOT, STEPS, [&](int i, int x, int y) {
    // Steps 6, 30 and 54 have their thorn on the left, 18 and 42 on the right.
    if (i % 12 == 6) to.set(x + (i % 24 == 6 ? -1 : 2), y - 1, colours.lit);  // thorns
    to.set(x + 1, y, colours.bark);
    to.set(x, y + 1, colours.dark);
    to.set(x + 1, y + 1, colours.dark);
  });
  follow(cane, FOOT, STEPS, [&](int, int x, int y) { to.set(x, y, colours.lit); });
}

}  // namespace

// The look is an unchecked index into CANES, so it must be from 0 to BRAMBLE_LOOKS - 1.
Pixels paint_bramble(const BiomePalette& palette, int look) {
  Colours colours(palette);
  Pixels bush(WIDTH, HEIGHT);
  paint_heap(bush, colours);
  // Each cane gets its leaves, flower and berry before the next is painted, so that nearer canes
  // cover them.
  for (const Cane& cane : CANES[look]) {
    paint_cane(bush, cane, colours);
    follow(cane, FOOT, STEPS, [&](int i, int x, int y) {
      if (i == 12) put(bush, x - 3, y - 2, LEFT_LEAF, colours);
      if (i == 44) put(bush, x + 1, y - 3, RIGHT_LEAF, colours);
      if (i == 28) put(bush, x - 1, y - 2, FLOWER, colours);
      if (i == 60) put(bush, x - 1, y, BERRY, colours);
    });
  }
  outline(bush, shade(colours.gap, -0.4));
  return bush;
}
