#include "stage/sprites.h"

#include <cmath>
#include <vector>

#include "engine/random.h"

namespace {

// Around all that is painted, one pixel wide.
void outline(Pixels& picture, Rgba colour) {
  std::vector<size_t> edge;
  for (int y = 0; y < picture.h; ++y)
    for (int x = 0; x < picture.w; ++x)
      if (!picture.at(x, y).a && (picture.get(x + 1, y).a || picture.get(x - 1, y).a ||
                                  picture.get(x, y + 1).a || picture.get(x, y - 1).a))
        edge.push_back(size_t(y * picture.w + x));
  for (size_t i : edge) picture.data[i] = colour;
}

// Dark, and tinted by what it surrounds.
Rgba outline_of(Rgba darkest, double k) {
  return packed(shade(colour_of(darkest), k));
}

int rounded(double v) {
  return int(std::round(v));
}

// A ball of leaves, lit from the upper left.
void paint_leaves(Pixels& to, int cx, int cy, int radius, const BiomePalette& colours) {
  for (int y = cy - radius; y <= cy + radius; ++y)
    for (int x = cx - radius; x <= cx + radius; ++x) {
      int dx = x - cx, dy = y - cy;
      if (dx * dx + dy * dy > radius * radius) continue;
      double light = (-0.6 * dx - 0.8 * dy) / radius;
      size_t tone = light > 0.45 ? 3 : light > 0.05 ? 2 : light > -0.45 ? 1 : 0;
      if (tone > 0 && hash_unit(x, y, 41) < 0.12) --tone;
      to.set(x, y, colours.leaf[tone]);
    }
}

Pixels paint_leafy(const BiomePalette& colours, int look) {
  Pixels tree(30, 40);
  for (int y = 26; y <= 37; ++y)
    for (int x = 13; x <= 17; ++x) tree.set(x, y, colours.trunk[x > 13 && x < 17]);
  for (int side : {-1, 1}) {
    tree.set(15 + side * 3, 37, colours.trunk[0]);
    tree.set(15 + side * 4, 38, colours.trunk[0]);
  }

  struct Crown {
    int x, y, radius;
  };
  constexpr Crown CROWNS[] = {{15, 20, 10}, {9, 16, 7},  {21, 16, 7},
                              {15, 10, 8},  {10, 23, 6}, {20, 23, 6}};
  int number = 0;
  for (Crown crown : CROWNS) {
    ++number;
    auto nudge = [&](int salt) { return int(3 * hash_unit(number, look, salt)) - 1; };
    if (look > 0) {
      crown.x += nudge(301);
      crown.y += nudge(302);
      if (crown.radius > 6) crown.radius += nudge(303);
    }
    paint_leaves(tree, crown.x, crown.y, crown.radius, colours);
  }
  outline(tree, outline_of(colours.leaf[0], -0.6));
  return tree;
}

Pixels paint_crystal(const BiomePalette& colours, int look) {
  struct Spire {
    int x, top, half_width;
  };
  static const std::vector<Spire> SPIRES[TREE_LOOKS] = {
      {{13, 2, 5}, {7, 14, 4}, {19, 12, 4}},
      {{13, 6, 5}, {6, 12, 4}, {20, 16, 3}, {10, 20, 3}},
      {{12, 4, 4}, {19, 10, 5}, {5, 18, 3}},
  };
  constexpr int FOOT = 38;
  Pixels crystal(26, 40);
  for (const Spire& s : SPIRES[look])
    for (int y = s.top; y <= FOOT; ++y) {
      int half = rounded(s.half_width * std::min(1.0, (y - s.top) / 8.0));
      for (int x = s.x - half; x <= s.x + half; ++x) {
        Rgba colour = x == s.x - half ? colours.leaf[3]
                      : x < s.x       ? colours.leaf[2]
                      : y > FOOT - 4  ? colours.trunk[1]
                                      : colours.leaf[x == s.x];
        crystal.set(x, y, colour);
      }
    }
  outline(crystal, colours.trunk[0]);
  return crystal;
}

Pixels paint_dead(const BiomePalette& colours, int look) {
  struct Branch {
    int x, y, way, length;
  };
  constexpr Branch BRANCHES[TREE_LOOKS][4] = {
      {{12, 20, -1, 9}, {15, 17, 1, 10}, {13, 13, -1, 7}, {14, 12, 1, 6}},
      {{12, 24, -1, 10}, {15, 20, 1, 8}, {13, 16, -1, 6}, {14, 15, 1, 9}},
      {{12, 22, -1, 7}, {15, 25, 1, 11}, {13, 17, 1, 6}, {14, 16, -1, 8}},
  };
  Pixels tree(28, 40);
  for (int y = 12 + 2 * look; y <= 37; ++y)
    for (int x = 12; x <= 15; ++x) tree.set(x, y, colours.trunk[x >= 14]);
  for (const Branch& b : BRANCHES[look])
    for (int i = 0; i < b.length; ++i) {
      tree.set(b.x + b.way * i, b.y - i, colours.leaf[1]);
      tree.set(b.x + b.way * i, b.y - i + 1, colours.leaf[0]);
    }
  outline(tree, outline_of(colours.trunk[0], -0.65));
  return tree;
}

struct Blade {
  int foot, down, height;  // `down` pixels nearer to the viewer than the hindmost
  double lean;
  bool back;
};

void paint_blade(Pixels& to, const Blade& blade, const BiomePalette& colours) {
  int foot = to.h - 5 + blade.down;
  for (int i = 0; i <= blade.height; ++i) {
    double k = double(i) / blade.height;
    int x = blade.foot + rounded(blade.lean * k * k), y = foot - i;
    size_t tone = blade.back ? k > 0.6 : k > 0.7 ? 2 : k > 0.2 ? 1 : 0;
    to.set(x, y, colours.grass[tone]);
    if (k < 0.6) to.set(x + 1, y, colours.grass[0]);
  }
}

}  // namespace

Pixels paint_tree(const BiomePalette& colours, TreeStyle style, int look) {
  if (style == TreeStyle::crystal) return paint_crystal(colours, look);
  if (style == TreeStyle::dead) return paint_dead(colours, look);
  return paint_leafy(colours, look);
}

Pixels paint_rock(const BiomePalette& colours, int look) {
  Pixels rock(22, 17);
  for (int y = 2; y <= 15; ++y)
    for (int x = 1; x <= 20; ++x) {
      double nx = (x - 10.5) / 9.5, ny = (y - 9.5) / 7;
      if (nx * nx + ny * ny + 0.08 * (hash_unit(x, y, 61) - 0.5) > 1) continue;
      double light = -0.55 * nx - 0.85 * ny + 0.25 * (hash_unit(x, y, 62) - 0.5);
      rock.set(x, y, colours.rock[y >= 14 ? 0 : light > 0.4 ? 2 : light > -0.15 ? 1 : 0]);
    }
  struct Dot {
    int x, y;
  };
  for (Dot d : {Dot{6, 5}, {7, 5}, {6, 6}, {8, 4}}) rock.set(d.x, d.y, {255, 255, 255, 255});
  for (Dot d : {Dot{13, 8}, {14, 9}, {9, 11}, {16, 11}, {11, 7}})
    rock.set(d.x, d.y, colours.rock[0]);
  if (look == 1)
    for (Dot d : {Dot{9, 4}, {10, 5}, {10, 6}, {11, 7}, {10, 8}, {12, 8}, {13, 9}, {8, 9}, {7, 10}})
      rock.set(d.x, d.y, {0x1b, 0x1d, 0x22, 255});
  outline(rock, outline_of(colours.rock[0], -0.65));
  return rock;
}

// The blades stand on a round spot, not in a row.
Pixels paint_grass(const BiomePalette& colours, int look) {
  constexpr Blade BLADES[] = {
      {6, 0, 9, -3, true},     {9, 0, 12, -1, true},    {12, 0, 11, 1.5, true},
      {14, 0, 8, 3.5, true},   {4, 1, 7, -3, false},    {15, 1, 7, 3, false},
      {7, 2, 11, -2.5, false}, {13, 2, 10, 2.5, false}, {10, 3, 11, 0.6, false},
  };
  Pixels grass(20, 17);
  for (Blade blade : BLADES) {
    if (look == 1) blade.lean += 1.5;
    paint_blade(grass, blade, colours);
  }
  outline(grass, outline_of(colours.grass[0], -0.35));
  return grass;
}
