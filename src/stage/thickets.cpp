// Paints tall ground cover: grass, or a material that suits the biome.

#include <cmath>

#include "stage/cane.h"
#include "stage/sprites.h"

namespace {

// Rows count downward, so blades grow from row FOOT = 15 toward 0. The tallest, 15 high with a
// `down` of 0, ends exactly on row 0; a `down` of 4 stands on row 19, one above the last.
constexpr int WIDTH = 26, HEIGHT = 21, FOOT = HEIGHT - 6;  // of the hindmost

using Ramp = std::array<Rgba, 4>;  // from dark to light

int rounded(double v) {
  return int(std::round(v));
}

// `foot` is the column of the base, and `lean` is how many columns the tip is shifted from it. The
// height must not be 0, because the painters divide by it.
struct Blade {
  int foot, down, height;  // `down` pixels nearer to the viewer than the hindmost
  double lean;
};

// The blades stand on a round spot, not in a row.
constexpr Blade GRASS[] = {
    {8, 0, 12, -3.4}, {12, 0, 15, -0.6}, {17, 0, 12, 3},  {5, 1, 8, -3},   {10, 1, 13, -2},
    {14, 1, 14, 1.4}, {20, 1, 8, 3.4},   {7, 3, 10, -3},  {11, 3, 12, -1}, {15, 3, 12, 1.4},
    {18, 2, 9, 3},    {9, 4, 8, -1.6},   {13, 4, 9, 0.4}, {16, 4, 7, 1.8},
};
constexpr Blade KELP[] = {
    {6, 0, 13, -1}, {12, 0, 15, 0}, {18, 0, 12, 1}, {9, 2, 14, -1}, {15, 2, 13, 1},
    {4, 2, 8, -1},  {20, 2, 8, 1},  {12, 4, 10, 0}, {7, 4, 8, 0},   {17, 4, 9, 0},
};
// Ribs, bent toward one another.
constexpr Blade RIBS[] = {
    {7, 0, 13, 4}, {18, 0, 13, -4}, {4, 2, 12, 4}, {21, 2, 12, -4}, {6, 4, 9, 3}, {19, 4, 9, -3},
};
constexpr Blade CRYSTALS[] = {
    {9, 0, 10, -3}, {15, 0, 11, 3}, {12, 1, 14, 0}, {5, 2, 6, -3},
    {20, 2, 7, 3},  {9, 3, 8, -2},  {16, 3, 6, 2},  {12, 4, 5, 0},
};

// Two pixels wide, and one at its tip.
void paint_blade(Pixels& to, const Blade& blade, const Ramp& ramp) {
  for (int i = 0; i <= blade.height; ++i) {
    // Runs from 0 at the foot to 1 at the tip. Its square keeps the base upright and puts most of
    // the bend near the top.
    double k = double(i) / blade.height;
    int x = blade.foot + rounded(blade.lean * k * k), y = FOOT + blade.down - i;
    // Each test that holds adds one step of brightness. A blade with a `down` above 1 gets an
    // extra step, so its tip has tone 3 while one at the back stops at 2, and the index stays
    // within the ramp.
    size_t tone = size_t((k > 0.35) + (k > 0.7) + (blade.down > 1 && k > 0.2));
    to.set(x, y, ramp[tone]);
    if (k < 0.8) to.set(x + 1, y, ramp[tone > 0 ? tone - 1 : 0]);
  }
}

void paint_kelp(Pixels& to, const Blade& blade, const Ramp& ramp) {
  constexpr int WAVE[] = {0, 1, 1, 1, 0, -1, -1, -1};
  for (int i = 0; i <= blade.height; ++i) {
    // Adding the foot shifts the wave, so that stalks at different columns need not sway in step.
    int x = blade.foot + WAVE[(i + blade.foot) % 8] + rounded(blade.lean * i / blade.height);
    int y = FOOT + blade.down - i;
    // The three pixels at the tip get tone 3 and the four at the foot tone 1, so `tone - 1` below
    // can't go under 0.
    size_t tone = i > blade.height - 3 ? 3 : i > 3 ? 2 : 1;
    to.set(x, y, ramp[tone]);
    if (i < blade.height) to.set(x + 1, y, ramp[tone - 1]);
    // A leaflet every four pixels, on alternate sides: right at i = 2, left at i = 6.
    if (i % 4 == 2) to.set(x + (i % 8 < 4 ? 2 : -1), y, ramp[tone - 1]);
  }
}

void paint_rib(Pixels& to, const Blade& rib, const Ramp& ramp) {
  for (int i = 0; i <= rib.height; ++i) {
    double k = double(i) / rib.height;
    // A cube bends later than a blade's square: a rib 13 high with a lean of 4 has moved 0 columns
    // at i = 6 and 2 at i = 10.
    int x = rib.foot + rounded(rib.lean * k * k * k), y = FOOT + rib.down - i;
    to.set(x, y, ramp[k > 0.3 ? 3 : 2]);
    if (k < 0.8) to.set(x + 1, y, ramp[k > 0.3 ? 2 : 1]);
  }
}

void paint_prism(Pixels& to, const Blade& prism, const Ramp& ramp, bool shines) {
  for (int i = 0; i <= prism.height; ++i) {
    // Narrows to a point: a prism 14 high is 5 pixels wide up to i = 11, 3 at 12 and 13, and 1 at
    // 14.
    int half = std::min(prism.height > 12 ? 2 : 1, (prism.height - i + 1) / 2);
    int x = prism.foot + rounded(prism.lean * i / prism.height), y = FOOT + prism.down - i;
    for (int k = -half; k <= half; ++k) {
      size_t tone = k < 0 ? 2 : k == 0 ? 3 : 1;
      if (i < 3) --tone;
      to.set(x + k, y, ramp[tone]);
    }
    to.set(x + half + 1, y, ramp[0]);
    if (shines && i == prism.height / 2) to.set(x - half, y, ramp[3]);
  }
}

constexpr Cane BRIARS[] = {
    {5, 0, 3, 15, 13, 9}, {19, 0, 23, 17, 12, 8}, {11, 1, 8, 26, 21, 5},
    {7, 3, 13, 15, 1, 7}, {16, 4, 11, 14, 23, 3},
};

void paint_briar(Pixels& to, const Cane& cane, const Ramp& ramp, Rgba berry) {
  constexpr int STEPS = 48;
  follow(cane, FOOT, STEPS, [&](int i, int x, int y) {
    to.set(x, y, ramp[i < 30 ? 2 : 3]);
    if (i < 24) to.set(x + 1, y, ramp[0]);
    // Thorns sit at steps 4, 13, 22, 31 and 40. These are even and odd in turn, so the thorns
    // switch sides.
    if (i % 9 == 4) to.set(x + (i % 2 ? 2 : -1), y - 1, ramp[3]);
    if (i == 47 || i == 26) to.set(x, y + 1, berry);
  });
}

// Wires that stand up, bend over, and end in a small lamp.
constexpr Blade WIRES[] = {
    {9, 0, 13, -3}, {13, 0, 14, 2}, {17, 0, 11, 4}, {5, 1, 9, -3}, {11, 2, 10, -4},
    {15, 2, 12, 3}, {19, 2, 7, 3},  {8, 4, 7, -3},  {13, 4, 8, 3},
};

void paint_wire(Pixels& to, const Blade& wire, const Ramp& ramp, Rgba lamp) {
  int top = FOOT + wire.down - wire.height;
  for (int i = 0; i <= wire.height; ++i) {
    double k = double(i) / wire.height;
    int x = wire.foot + rounded(wire.lean * k * k * k), y = FOOT + wire.down - i;
    to.set(x, y, ramp[k > 0.4 ? 3 : 2]);
    if (k < 0.8) to.set(x + 1, y, ramp[0]);
  }
  // One column beyond the tip, on the side that the wire bends to. The first wire ends at column
  // 6, row 2, so its lamp fills column 5, rows 3 and 4.
  int end = wire.foot + rounded(wire.lean) + (wire.lean > 0 ? 1 : -1);
  for (int y = 0; y < 2; ++y) to.set(end, top + 1 + y, lamp);
}

// A thicket without a case of its own, such as grass or kelp, takes the biome's grass colours.
Ramp ramp_of(const BiomePalette& c, Thicket thicket) {
  if (thicket == Thicket::crystals) return {c.trunk[1], c.leaf[0], c.leaf[1], c.leaf[2]};
  if (thicket == Thicket::bones) {
    constexpr Rgba BONE{0xea, 0xde, 0xc6, 255};
    return {c.rock[0], between(c.rock[1], BONE, 0.3f), between(c.rock[2], BONE, 0.5f), BONE};
  }
  if (thicket == Thicket::thorns)
    return {c.trunk[0], c.trunk[1], between(c.trunk[1], c.grass[1], 0.5f), c.grass[2]};
  if (thicket == Thicket::wires) return {c.wall_face[1], c.rock[0], c.rock[1], c.rock[2]};
  return {c.grass[0], between(c.grass[0], c.grass[1], 0.6f), c.grass[1], c.grass[2]};
}

}  // namespace

// Prepares the ramp, paints the parts in table order, later ones over earlier ones, and outlines
// the result. `look` gives variants of the same thicket; bones ignore it.
Pixels paint_thicket(const BiomePalette& colours, Thicket thicket, int look) {
  // Close to the floor's colour, because it covers large areas.
  Ramp ramp = ramp_of(colours, thicket);
  bool pale = thicket == Thicket::crystals || thicket == Thicket::wires;
  // Bone starts from a fixed pale colour, not from the biome's own, and so is drawn furthest
  // toward the floor.
  float into_floor = thicket == Thicket::bones ? 0.72f : pale ? 0.5f : 0.3f;
  for (Rgba& tone : ramp) tone = between(tone, colours.floor[0], into_floor);
  Rgba tip = between(colours.flowers[0], colours.floor[0], 0.2f);
  Pixels all(WIDTH, HEIGHT);
  auto paint = [&](const auto& parts, auto paint_part) {
    for (auto part : parts) paint_part(part);
  };
  switch (thicket) {
    case Thicket::grass:
      paint(GRASS, [&](Blade blade) {
        // The part is a copy, so the table keeps its values. The foot stays put and the tip moves:
        // the blade at column 12 with a lean of -0.6 ends at column 11 for look 0 and at 13 for
        // look 1.
        blade.lean += 1.6 * look;
        paint_blade(all, blade, ramp);
      });
      break;
    case Thicket::kelp:
      paint(KELP, [&](Blade blade) {
        blade.lean += 2 * look;
        paint_kelp(all, blade, ramp);
      });
      break;
    case Thicket::bones:
      paint(RIBS, [&](const Blade& rib) { paint_rib(all, rib, ramp); });
      break;
    case Thicket::crystals:
      paint(CRYSTALS, [&](const Blade& prism) { paint_prism(all, prism, ramp, look == 1); });
      break;
    case Thicket::thorns:
      paint(BRIARS, [&](Cane cane) {
        cane.end += look;
        paint_briar(all, cane, ramp, tip);
      });
      break;
    case Thicket::wires:
      paint(WIRES, [&](const Blade& wire) { paint_wire(all, wire, ramp, look ? tip : ramp[1]); });
      break;
  }
  // Comes last because it has to follow the finished shape. Its colour is taken from the ramp
  // after the blend with the floor.
  outline(all, shade(ramp[0], -0.14));
  return all;
}
