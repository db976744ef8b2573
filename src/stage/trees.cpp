/*
 * Paints trees with leaves, crystals and dead trees in the colours of a biome; paint_tree() picks
 * the painter by style and look. Leaves and wood are first laid down in Tones, a grid of
 * brightness steps where a later part can darken or cover an earlier one, and colour_in() then
 * turns the steps into colours. Crystals write their colours directly. The order of painting
 * decides what is in front, and outline() comes last, on the finished shape. Irregularities come
 * from hash_unit() with fixed indices.
 */
#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/random.h"
#include "stage/sprites.h"

namespace {

int rounded(double v) {
  return int(std::round(v));
}

// A picture in tones, so that overlapping parts can darken it.
struct Tones {
  int w, h;
  // -1 marks an empty cell and 0 is the darkest tone, so the type must be signed. get() also
  // answers -1 outside the grid, so callers may probe neighbours freely.
  std::vector<int8_t> data;

  Tones(int width, int height) : w(width), h(height), data(size_t(width * height), -1) {}
  int get(int x, int y) const {
    return x >= 0 && y >= 0 && x < w && y < h ? data[size_t(y * w + x)] : -1;
  }
  void set(int x, int y, int tone) {
    // The outline needs one pixel all around.
    if (x > 0 && y > 0 && x < w - 1 && y < h - 1) data[size_t(y * w + x)] = int8_t(tone);
  }
};

template <size_t n>
void colour_in(Pixels& to, const Tones& tones, const std::array<Rgba, n>& ramp) {
  // Empty cells leave the picture as it is, so a trunk painted before shows through gaps. Tones
  // beyond the ramp take its last colour.
  for (int y = 0; y < tones.h; ++y)
    for (int x = 0; x < tones.w; ++x)
      if (int tone = tones.get(x, y); tone >= 0) to.set(x, y, ramp[std::min(size_t(tone), n - 1)]);
}

// --- Trees with leaves ---

using Leaves = std::array<Rgba, 4>;  // from dark to light

// Makes a colour cooler, as in the shade of trees.
Rgba cooler(Rgba c, float k) {
  // Blossoms keep their colour.
  k *= c.r > c.g ? 0.2f : std::clamp(2 * float(c.g - c.r) / float(c.g), 0.45f, 1.f);
  // Blue grows, so the limit of 255 keeps the conversion in range. With k = 1 the green (60, 120,
  // 50) has the factor 2 * 60 / 120 = 1 and becomes (30, 102, 57).
  auto times = [](int level, float by) { return uint8_t(std::min(255.f, float(level) * by)); };
  return {times(c.r, 1 - 0.5f * k), times(c.g, 1 - 0.15f * k), times(c.b, 1 + 0.15f * k), c.a};
}

// Treetops are darker and cooler than grass, so that woods stand out. Young leaves are brighter.
Leaves leaves_of(const BiomePalette& c, bool young) {
  if (young) return {cooler(c.leaf[0], 1), cooler(c.leaf[1], 0.7f), c.leaf[2], c.leaf[3]};
  return {shade(cooler(c.leaf[0], 1), -0.25), cooler(c.leaf[0], 1), cooler(c.leaf[1], 0.8f),
          cooler(c.leaf[2], 0.5f)};
}

struct Mass {
  double x, y, half_width, half_height;  // from its centre
};

// One tuft of leaves: lit at its upper left, and dark below those that hang over it.
void paint_tuft(Tones& to, double cx, double cy, double radius, int tone) {
  int reach = int(radius) + 2;
  for (int y = rounded(cy) - reach; y <= rounded(cy) + reach; ++y)
    for (int x = rounded(cx) - reach; x <= rounded(cx) + reach; ++x) {
      double dx = x - cx, dy = y - cy, far = std::sqrt(dx * dx + dy * dy);
      if (far > radius + 1) continue;
      if (far > radius) {
        // The upper rim darkens what was painted earlier by one step, like a shadow, so tufts must
        // be painted from back to front. Empty cells and tone 0 stay as they are.
        if (int behind = to.get(x, y); behind > 0 && dy < 0) to.set(x, y, behind - 1);
        continue;
      }
      // Runs from -1 at the lower right to 1 at the upper left. With radius 3.5, the pixel at dx =
      // -2, dy = -2 gets 2.8 / 3.5 = 0.8 and is one step lighter.
      double light = (-0.6 * dx - 0.8 * dy) / radius;
      to.set(x, y, std::clamp(tone + (light > 0.45) - (light < -0.5), 0, 3));
    }
}

void paint_mass(Tones& to, const Mass& mass, double radius, int darker) {
  // Fills the middle, or gaps would be visible.
  for (int y = -int(0.8 * mass.half_height); y <= int(0.8 * mass.half_height); ++y)
    for (int x = -int(0.8 * mass.half_width); x <= int(0.8 * mass.half_width); ++x)
      if (x * x / (mass.half_width * mass.half_width) +
              y * y / (mass.half_height * mass.half_height) <
          0.64)
        to.set(rounded(mass.x) + x, rounded(mass.y) + y, 1);
  int row = 0;
  // The centres of the tufts stay within the mass, so that its outline is round.
  double wide = mass.half_width - 0.8 * radius, high = mass.half_height - 0.7 * radius;
  // For half_width 11, half_height 10 and radius 3.5, high is 7.55 and the rows lie at about
  // -7.47, -3.55, 0.37 and 4.29. Going downwards lets lower tufts overlap upper ones.
  for (double y = -0.99 * high; y <= high; y += 1.12 * radius, ++row) {
    double free = wide * std::sqrt(std::max(0.0, 1 - y * y / (high * high)));
    // Neighbours are at most 1.5 radii apart, so they overlap. In the row at 0.37, free is 8.19
    // and 16.38 / 5.25 rounds up to 4 gaps, hence 5 tufts.
    int count = 1 + int(std::ceil(2 * free / (1.5 * radius)));
    for (int i = 0; i < count; ++i) {
      double x = count == 1 ? 0 : free * (2.0 * i / (count - 1) - 1);
      double nx = x / mass.half_width, ny = y / mass.half_height;
      // Treats the mass as a dome lit from the upper left and the front. The middle gets 0.74 and
      // tone 2; nx = 0.4, ny = 0.5 gets 0.14 and tone 1.
      double light = -0.4 * nx - 0.53 * ny + 0.74 * std::sqrt(std::max(0.0, 1 - nx * nx - ny * ny));
      int tone = light > 0.84 ? 3 : light > 0.5 ? 2 : light > 0.05 ? 1 : 0;
      double shift = 0.8 * (hash_unit(row, i, 41) - 0.5);
      paint_tuft(to, mass.x + x + shift, mass.y + y, radius, std::max(0, tone - darker));
    }
  }
}

void paint_trunk(Pixels& to, int x, int top, int half, const BiomePalette& colours) {
  int foot = to.h - 3;
  const Rgba bark[] = {shade(colours.trunk[0], -0.25), colours.trunk[0], colours.trunk[1],
                       shade(colours.trunk[1], 0.14)};
  for (int y = top; y <= foot; ++y) {
    int down = y - foot + half + 1;
    // With half = 2 the last three rows have down = 1, 2 and 3 and widen by 0, 1 and 2 pixels on
    // both sides.
    int wider = down > 0 ? (down * down + half) / (half + 2) : 0;  // roots
    for (int i = -half - wider; i <= half + wider; ++i) {
      int tone = i <= -half / 2 ? 3 : i <= half / 2 ? 2 : 1;
      // Shade below the crown, and cracks up to four rows high because of y / 4. At most one step
      // is taken, so the tone stays within bark.
      if (y < top + 5 || hash_unit(i, y / 4, 42) < 0.16) --tone;
      if (y == foot && std::abs(i) % 3 == 2) continue;  // between two of them
      to.set(x + i, y, bark[tone]);
    }
  }
}

// The trunk is centred. Masses of leaves without a size are skipped.
struct RoundTree {
  int w, h, trunk_top, half;
  double tuft;  // half of its width
  bool young;   // it blossoms
  // Painted in this order, later ones over earlier ones. Entries left out of an initialiser are
  // zero, which is the missing size.
  Mass masses[8];
};
// clang-format off
constexpr RoundTree TALL_TREE{34, 44, 27, 2, 3.5, false,
    {{17, 13, 11, 10}, {9.5, 20, 8, 7}, {24.5, 20, 8, 7}, {17, 23, 10, 7.5}}};
constexpr RoundTree BROAD_TREE{32, 40, 24, 2, 3.3, true,
    {{16, 12, 10, 9}, {8.5, 17, 7.5, 6.5}, {23.5, 17, 7.5, 6.5}, {11.5, 22, 7.5, 5}, {20.5, 22, 7.5, 5}}};
constexpr RoundTree OLD_TREE{50, 58, 33, 3, 4, false,
    {{25, 14, 14, 12.5}, {13.5, 20, 10, 9}, {36.5, 20, 10, 9}, {9, 28, 7.5, 7}, {41, 28, 7.5, 7},
     {18, 31, 10, 8}, {32, 31, 10, 8}, {25, 25, 12, 9.5}}};
constexpr RoundTree YOUNG_TREE{22, 28, 16, 1, 3.1, true,
    {{11, 9, 7.5, 7.5}, {7, 14, 5.5, 5}, {15, 14, 5.5, 5}}};
// clang-format on

Pixels paint_round_tree(const RoundTree& tree, const BiomePalette& colours) {
  Pixels picture(tree.w, tree.h);
  Tones crown(tree.w, tree.h);
  // Masses to the right are one tone darker: in TALL_TREE the limit is 17 + 2 = 19, so the one at
  // 24.5 qualifies.
  for (const Mass& mass : tree.masses)
    if (mass.half_width > 0) paint_mass(crown, mass, tree.tuft, mass.x > tree.w / 2 + 2);
  paint_trunk(picture, tree.w / 2, tree.trunk_top, tree.half, colours);
  colour_in(picture, crown, leaves_of(colours, tree.young));
  for (int i = 0; tree.young && i < 12; ++i) {
    int x = 3 + int(24 * hash_unit(i, 0, 43)), y = 5 + int(20 * hash_unit(i, 0, 44));
    // Positions can miss the crown, where get() answers -1 and they are dropped. The darkest tone
    // is rejected too, so blossoms sit on lighter leaves.
    if (crown.get(x, y) < 1 || crown.get(x + 1, y + 1) < 1) continue;
    picture.set(x, y, colours.flowers[1]);
    picture.set(x + 1, y, between(colours.flowers[1], colours.leaf[1], 0.4f));
  }
  return picture;
}

// Skirts of needles, the upper ones over the lower ones.
void paint_fir(Pixels& tree, const BiomePalette& colours) {
  Tones needles(tree.w, tree.h);
  constexpr int SKIRTS = 5, TRUNK_X = 16;
  // From the lowest skirt to the top one, so that the upper ones overlap: skirt 0 reaches down to
  // row 11, and skirt 1 begins at row 7.
  for (int skirt = SKIRTS - 1; skirt >= 0; --skirt) {
    int top = 1 + 6 * skirt, high = 11 + skirt, wide = 5 + 2 * skirt + (skirt > 0);
    for (int y = 0; y < high; ++y) {
      double half = wide * (y + 1.0) / high;
      for (int x = -rounded(half); x <= rounded(half); ++x) {
        // Adding 40 keeps the operand of % positive for negative x. The next line also raises the
        // outer ends: in skirt 4, x = 10 ends at y = 12 and x = 12 at y = 11.
        int hem = (x + 40 + skirt) % 4 < 2 ? 1 : 0;  // it ends in tips
        if (y >= high - hem - (std::abs(x) < 2 ? 0 : std::abs(x) / 5)) continue;
        double light = -double(x) / wide - 0.35 * (2.0 * y / high - 1);
        int tone = light > 0.62 ? 3 : light > 0.12 ? 2 : light > -0.45 ? 1 : 0;
        if (y < 3 && skirt > 0) tone = 0;  // under the next one
        if ((x + 2 * y + 40) % 5 == 0 && tone > 0) --tone;
        needles.set(TRUNK_X + x, top + y, tone);
      }
    }
  }
  paint_trunk(tree, TRUNK_X, 37, 1, colours);
  colour_in(tree, needles, leaves_of(colours, false));
}

Pixels paint_leafy(const BiomePalette& colours, int look) {
  Pixels tree(33, 46);
  if (look == 1)
    paint_fir(tree, colours);
  else
    tree = paint_round_tree(look == 0   ? TALL_TREE
                            : look == 2 ? BROAD_TREE
                            : look == 3 ? OLD_TREE
                                        : YOUNG_TREE,
                            colours);
  outline(tree, shade(colours.leaf[0], -0.6));
  return tree;
}

// --- Crystals ---

struct Prism {
  double foot, tip;  // x at both ends
  int top, half;
};

void paint_prism(Pixels& to, const Prism& prism, int bottom, const BiomePalette& colours) {
  Rgba edge = shade(colours.trunk[0], -0.25);
  Rgba dark = between(colours.leaf[0], colours.trunk[1], 0.55f);
  // A prism of 33 rows has a point of 9. It needs at least 4 rows, or point is 0 and the first row
  // divides zero by zero.
  int length = bottom - prism.top, point = length * 3 / 10;
  for (int y = prism.top; y <= bottom; ++y) {
    double k = double(y - prism.top) / length;
    double middle = prism.tip + (prism.foot - prism.tip) * k;
    int half = rounded(prism.half * std::min(1.0, double(y - prism.top) / point));
    // With half = 4 the ridge is at 1: column -4 is a highlight, 1 the bright edge between the
    // faces, and 2 to 4 are in shade.
    int x = rounded(middle), ridge = half / 3;
    for (int i = -half - 1; i <= half + 1; ++i) {
      if (std::abs(i) > half && !to.get(x + i, y).a) continue;  // a line only before another one
      bool low = y > bottom - 5;
      Rgba colour = std::abs(i) > half       ? edge
                    : i > ridge              ? (low ? colours.trunk[1] : dark)
                    : i == ridge             ? colours.leaf[2]
                    : i == -half && half > 1 ? colours.leaf[3]
                    : low                    ? dark
                    : y - prism.top < point  ? colours.leaf[2]
                                             : colours.leaf[1];
      to.set(x + i, y, colour);
    }
  }
}

Pixels paint_crystal(const BiomePalette& colours, int look) {
  // One row per look, painted in this order. The last prism of each row is the shortest and stands
  // in front.
  constexpr Prism PRISMS[TREE_LOOKS][4] = {
      {{8, 4, 15, 2}, {18, 22, 12, 3}, {13, 12, 2, 4}, {7, 7, 25, 2}},
      {{17, 20, 4, 3}, {9, 7, 9, 4}, {20, 22, 20, 2}, {14, 14, 22, 3}},
      {{10, 9, 3, 3}, {17, 18, 8, 4}, {6, 3, 18, 2}, {12, 12, 24, 3}},
      {{10, 5, 14, 3}, {25, 30, 12, 4}, {17, 16, 2, 5}, {10, 8, 28, 3}},
      {{6, 4, 9, 1}, {14, 16, 8, 2}, {10, 9, 2, 3}, {13, 14, 15, 1}},
  };
  constexpr int WIDTHS[] = {26, 26, 26, 34, 20}, HEIGHTS[] = {40, 40, 40, 48, 27};
  Pixels crystal(WIDTHS[look], HEIGHTS[look]);
  for (const Prism& prism : PRISMS[look]) paint_prism(crystal, prism, crystal.h - 5, colours);
  // Broken stones at the foot of crystals.
  int stones = 2 * crystal.w / 9;
  for (int i = 0; i < stones; ++i) {
    int left = 2 + 4 * i + i / 2, high = 4 + (i * 7 + look) % 3;
    // The middle stones lie lowest. In look 0 their tops are at rows 32 to 34, above the prisms'
    // last row 35, so they hide the cut-off feet.
    int foot = crystal.h - 1 - std::abs(i - stones / 2);
    for (int y = 0; y < high; ++y)
      for (int x = 0; x < 5; ++x) {
        if ((x == 0 || x == 4) && y == 0) continue;
        size_t tone = y == 0 || (x == 0 && y < 3) ? 2 : x == 4 || y == high - 1 ? 0 : 1;
        crystal.set(left + x, foot - high + y, colours.rock[tone]);
      }
  }
  outline(crystal, shade(colours.trunk[0], -0.35));
  return crystal;
}

// --- Dead trees ---

struct Limb {
  double x, y, to_x, to_y, thick, thin;
};

void paint_limb(Tones& to, const Limb& limb) {
  double wide = limb.to_x - limb.x, high = limb.to_y - limb.y;
  double length = std::sqrt(wide * wide + high * high);
  for (double at = 0; at <= length; at += 0.5) {
    double k = at / length, half = limb.thick + (limb.thin - limb.thick) * k;
    // Zero at both ends and 1.2 pixels in the middle, towards the side of the tip. A vertical limb
    // bends to the left.
    double bend = 4.8 * k * (1 - k) * (wide > 0 ? 1 : -1);  // they rise at the end
    double cx = limb.x + wide * k + bend, cy = limb.y + high * k;
    for (int y = int(cy - half); y <= int(cy + half); ++y)
      for (int x = int(cx - half); x <= int(cx + half); ++x) {
        double light = (cx - x) + 0.5 * (cy - y);
        to.set(x, y, light > 0.3 * half ? 2 : light > -0.5 * half ? 1 : 0);
      }
  }
}

Pixels paint_dead(const BiomePalette& colours, int look) {
  // The trunk is last in each row, so that it covers the places where branches begin.
  constexpr Limb LIMBS[TREE_LOOKS][7] = {
      {{14, 24, 4, 10, 1.4, 0.3},
       {14, 20, 23, 8, 1.4, 0.3},
       {8, 16, 8, 7, 0.7, 0.2},
       {19, 14, 25, 13, 0.7, 0.2},
       {14, 17, 13, 3, 1.5, 0.3},
       {14, 10, 18, 4, 0.6, 0.2},
       {14, 36.4, 14, 15, 2.2, 1.6}},
      {{14, 26, 24, 14, 1.5, 0.3},
       {14, 21, 6, 9, 1.5, 0.3},
       {20, 19, 21, 10, 0.7, 0.2},
       {9, 14, 3, 14, 0.7, 0.2},
       {14, 20, 15, 7, 1.2, 0.3},
       {6, 10, 8, 4, 0.5, 0.2},
       {14, 36.4, 14, 18, 2.2, 1.7}},
      {{14, 27, 3, 17, 1.3, 0.3},
       {13, 20, 22, 5, 1.8, 0.3},
       {8, 21, 6, 12, 0.6, 0.2},
       {18, 12, 13, 4, 0.8, 0.2},
       {19, 11, 25, 9, 0.6, 0.2},
       {14, 24, 22, 20, 0.9, 0.2},
       {14, 36.4, 13, 18, 2.3, 1.9}},
      {{18, 30, 4, 15, 1.8, 0.3},
       {18, 26, 31, 11, 2.0, 0.3},
       {9, 20, 8, 8, 0.9, 0.2},
       {26, 17, 33, 17, 0.8, 0.2},
       {18, 22, 15, 3, 1.8, 0.3},
       {16, 12, 22, 5, 0.8, 0.2},
       {18, 44.4, 18, 20, 2.9, 2.1}},
      {{10, 17, 4, 9, 1.0, 0.2},
       {10, 14, 16, 6, 1.0, 0.2},
       {10, 12, 10, 3, 0.9, 0.2},
       {6, 12, 3, 12, 0.4, 0.2},
       {14, 9, 18, 10, 0.4, 0.2},
       {10, 9, 7, 5, 0.4, 0.2},
       {10, 24.4, 10, 11, 1.5, 1.1}},
  };
  constexpr int WIDTHS[] = {28, 28, 28, 36, 20}, HEIGHTS[] = {40, 40, 40, 48, 28};
  Pixels tree(WIDTHS[look], HEIGHTS[look]);
  Tones wood(tree.w, tree.h);
  for (const Limb& limb : LIMBS[look]) paint_limb(wood, limb);
  double middle = tree.w / 2, foot = tree.h - 2.5;
  for (int side : {-1, 1})
    paint_limb(wood, {middle + side, foot - 3.5, middle + 5.0 * side, foot, 0.9, 0.2});
  colour_in(tree, wood, std::array{colours.trunk[0], colours.leaf[1], colours.leaf[3]});
  outline(tree, shade(colours.trunk[0], -0.65));
  return tree;
}

}  // namespace

// Styles other than crystal and dead get leaves. For those two the look indexes tables, so it must
// be from 0 to 4.
Pixels paint_tree(const BiomePalette& colours, TreeStyle style, int look) {
  if (style == TreeStyle::crystal) return paint_crystal(colours, look);
  if (style == TreeStyle::dead) return paint_dead(colours, look);
  return paint_leafy(colours, look);
}
