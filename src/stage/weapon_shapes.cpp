/*
 * Draws weapons, blows and parts of creatures as small pictures of letters. A painter gets a grid
 * and the number of the frame, and fills it with 'w', 'l', 'm' and 'd' from back to front, so the
 * order of its strokes matters. Most end with outline(), which has to follow the finished shape.
 * The table at the end ties the painters to their shapes, sizes, frame counts and flights. They
 * keep no state between calls.
 */
#include "engine/random.h"
#include "stage/effect_shapes.h"

namespace {

using enum Flight;
using S = EffectShape;
using Grid = LetterGrid;
constexpr char EMPTY = Grid::EMPTY;

// --- Blades and points

void paint_needle(Grid& g, int) {
  g.box(1, 2, 9, 2, 'm');
  g.box(3, 1, 8, 1, 'l');
  g.box(10, 2, 11, 2, 'w');
  g.set(1, 1, 'd');
  g.set(1, 3, 'd');
  g.outline();
}

void paint_dart(Grid& g, int) {
  g.line({2, 2}, {8, 2}, 'm');
  g.box(8, 1, 8, 3, 'l');
  g.box(9, 2, 10, 2, 'w');
  g.line({0, 0}, {3, 2}, 'l');
  g.line({0, 4}, {3, 2}, 'l');
  g.outline();
}

void paint_blade(Grid& g, int) {
  g.box(3, 1, 10, 1, 'l');
  g.box(3, 2, 14, 2, 'w');
  g.box(3, 3, 10, 3, 'm');
  g.box(2, 0, 2, 4, 'm');
  g.box(0, 2, 1, 2, 'd');
  g.outline();
}

void paint_crescent(Grid& g, int) {
  g.fill([](int x, int y) {
    // A disc with a shifted smaller one cut out of it. The cell (10, 5) is 3.5 from the outer
    // centre and 6.2 from the inner one, so it is 'm'; cells nearer the cut, below 5.1, are 'l'.
    double inner = std::hypot(x - 3.8, y - 5);
    if (std::hypot(x - 6.5, y - 5) > 4.8 || inner < 4.2) return EMPTY;
    return inner < 5.1 ? 'l' : 'm';
  });
  g.outline();
}

void paint_axeslash(Grid& g, int) {
  g.fill([](int x, int y) {
    double d = std::hypot(x - 8, y - 6);
    if (d > 6 || std::hypot(x - 5, y - 6) < 5) return EMPTY;
    return d > 5 ? 'w' : 'm';
  });
  g.thick_line({0, 6}, {5, 6}, 'd', 'd');
  g.outline();
}

void paint_airx(Grid& g, int f) {
  // Frame 1 turns both pairs of arcs by 0.3 radians; the second pair is half a turn from the
  // first.
  double turn = 0.3 * f;
  g.arc({2, 6}, 5.5, turn - 0.9, turn + 0.9, 'l');
  g.arc({2, 6}, 4.5, turn - 0.8, turn + 0.8, 'w');
  g.arc({10, 6}, 5.5, HALF_TURN + turn - 0.9, HALF_TURN + turn + 0.9, 'l');
  g.arc({10, 6}, 4.5, HALF_TURN + turn - 0.8, HALF_TURN + turn + 0.8, 'w');
  g.line({1, 1}, {11, 11}, 'm');
  g.line({11, 1}, {1, 11}, 'm');
}

void paint_drill(Grid& g, int f) {
  g.fill([&](int x, int y) {
    // Half the height shrinks from 4 at x = 1 to 0.4 at the tip. The stripes repeat every 4 cells
    // and frame 1 shifts them by 2, so 'w' and 'm' swap and the drill seems to turn.
    double half = (14 - x) / 13.0 * 3.6 + 0.4;
    if (x < 1 || std::abs(y - 4) > half) return EMPTY;
    return (x + y + 2 * f) % 4 < 2 ? 'w' : 'm';
  });
  g.set(14, 4, 'w');
  g.box(1, 1, 1, 7, 'd');
  g.outline();
}

// --- Heavy things

void paint_hammer(Grid& g, int) {
  g.thick_line({2, 11}, {8, 5}, 'd', 'd');
  g.box(6, 1, 11, 5, 'm');
  g.box(6, 1, 11, 1, 'w');
  g.box(7, 2, 8, 2, 'l');
  g.outline();
}

void paint_anchor(Grid& g, int) {
  g.arc({5, 1.6}, 1.4, 0, 2 * HALF_TURN, 'w');
  g.thick_line({5, 3}, {5, 10}, 'l', 'm');
  g.line({3, 4}, {7, 4}, 'w');
  g.arc({5, 7}, 4.2, 0.4, HALF_TURN - 0.4, 'l');
  g.set(1, 7, 'w');
  g.set(9, 7, 'w');
  g.outline();
}

void paint_bone(Grid& g, int) {
  g.thick_line({2, 2}, {10, 2}, 'w', 'l');
  for (int y : {0, 4})
    for (int x : {0, 1, 11, 12}) g.set(x, y, 'w');
  g.outline();
}

void paint_coin(Grid& g, int f) {
  bool edge_on = f == 1;
  g.fill([&](int x, int y) {
    // Below, d is 1 at the rim of the ellipse. From the front, (7, 4) gives 0.62 and belongs to
    // the light ring, while (6, 4) gives 0.28 and is 'm'.
    double right = (x - 4) / (edge_on ? 1.6 : 3.8), down = (y - 4) / 3.8;
    double d = right * right + down * down;
    return d > 1 ? EMPTY : d > 0.55 ? 'l' : 'm';
  });
  if (edge_on) {
    g.box(4, 1, 4, 7, 'w');
  } else {
    g.box(4, 2, 4, 6, 'w');
    g.set(3, 2, 'w');
  }
  g.outline();
}

void paint_bomb(Grid& g, int f) {
  g.disc({6, 7}, 4.2, 'm');
  g.disc({3.8, 5}, 3, 'm');
  g.disc({8.4, 5.4}, 3, 'm');
  g.disc({6, 4}, 2.6, 'm');
  g.disc({6, 6}, 2.6, 'l');
  // The frame goes into the hash, so that the bright spots change places between frames.
  for (int i = 0; i < 3; ++i) g.set({3 + 7 * hash_unit(i, f, 7), 3 + 7 * hash_unit(i, f, 8)}, 'w');
  g.outline();
}

// --- Nets

void paint_web(Grid& g, int) {
  constexpr Spot CENTRE{5, 5};
  // The spokes are an eighth of a turn apart, and the rings are straight pieces between the same
  // angles, so their corners lie on the spokes.
  for (int k = 0; k < 8; ++k) g.line(CENTRE, around(CENTRE, 5, k * HALF_TURN / 4), 'l');
  for (double radius : {2.4, 4.4})
    for (int k = 0; k < 8; ++k)
      g.line(around(CENTRE, radius, k * HALF_TURN / 4),
             around(CENTRE, radius, (k + 1) * HALF_TURN / 4), 'w');
}

void paint_mesh(Grid& g, int f) {
  constexpr Spot CENTRE{5, 5};
  for (int k = 0; k < 6; ++k) {
    double from = k * HALF_TURN / 3, to = (k + 1) * HALF_TURN / 3;
    g.line(CENTRE, around(CENTRE, 4.6, from), 'm');
    g.line(around(CENTRE, 4.6, from), around(CENTRE, 4.6, to), 'l');
    g.line(around(CENTRE, 2.4, from), around(CENTRE, 2.4, to), 'w');
  }
  // Frame 0 has none of these dots, frame 1 has three.
  for (int k = 0; k < 3 * f; ++k) g.set(around(CENTRE, 4.9, 2.1 * k + 0.4), 'w');
}

// --- Parts of creatures

void paint_beak(Grid& g, int f) {
  g.fill([](int x, int y) {
    // 3.4 at x = 3 and 0 at x = 12, where only row 4 is left.
    double half = (12 - x) / 9.0 * 3.4;
    if (x < 3 || x > 12 || std::abs(y - 4) > half) return EMPTY;
    return std::abs(y - 4) < 0.5 * half ? 'l' : 'm';
  });
  g.set(12, 4, 'w');
  constexpr int SPARKS[][2] = {{0, 1}, {1, 2}, {2, 3}, {1, 4}, {2, 5}, {0, 7}};
  for (const auto& [x, y] : SPARKS) g.set(x, y + f, 'w');
  g.outline();
}

void paint_fang(Grid& g, int) {
  g.fill([](int x, int y) {
    // At y = 1 the limit is 3.15 and the tooth is 7 cells wide; at y = 11 it is 0.65 and only the
    // middle column remains.
    if (y < 1 || y > 11 || std::abs(x - 4) > (1 - y / 12.0) * 3 + 0.4) return EMPTY;
    return x == 4 ? 'w' : 'm';
  });
  g.set(4, 12, 'w');
  g.outline();
}

void paint_claw(Grid& g, int) {
  for (double x : {1.0, 4.5, 8.0}) g.thick_line({x, 11}, {x + 5, 1}, 'w', 'l');
  g.outline();
}

void paint_jaws(Grid& g, int f) {
  bool shut = f == 1;
  g.box(1, 1, 11, 1, 'm');
  g.box(1, 9, 11, 9, 'm');
  // Teeth every 3 cells, the lower ones one cell to the right so that they mesh. Shutting makes
  // them one cell longer, to rows 4 and 6.
  for (int x = 2; x <= 11; x += 3) {
    g.box(x, 2, x + 1, 2, 'w');
    g.set(x, 3, 'w');
    g.set(x + 1, 3, 'l');
    g.box(x + 1, 8, x + 2, 8, 'w');
    g.set(x + 1, 7, 'w');
    g.set(x + 2, 7, 'l');
    if (!shut) continue;
    g.set(x, 4, 'w');
    g.set(x + 1, 6, 'w');
  }
  g.outline();
}

void paint_pincer(Grid& g, int f) {
  constexpr Spot CENTRE{6, 6};
  // The gap grows from 0.35 to 0.6 radians on either side in frame 1. The lines to the tips start
  // at the same angle, so that they join the arc.
  double open = 0.35 + 0.25 * f;
  g.arc(CENTRE, 4.6, open, 2 * HALF_TURN - open, 'm');
  g.arc(CENTRE, 3.6, open + 0.2, 2 * HALF_TURN - open - 0.2, 'l');
  g.line(around(CENTRE, 4.6, open), {12, 4.0 - f}, 'w');
  g.line(around(CENTRE, 4.6, -open), {12, 8.0 + f}, 'w');
  g.outline();
}

template <size_t rows>
void paint_rows(Grid& g, const char* const (&picture)[rows]) {
  // Indexed without a check, so a picture must have the size of its shape in ROWS: 13 by 12 for
  // the fist, 14 by 14 for the chop.
  g.fill([&](int x, int y) { return picture[y][x] == '.' ? EMPTY : picture[y][x]; });
  g.outline();
}

void paint_fist(Grid& g, int) {
  paint_rows(g, {".............", ".ll.ll.ll.ll.", ".wldwldwldwl.", ".wldwldwldwl.",
                 ".lmdlmdlmdlm.", ".mmdmmdmmdmm.", ".lllllllmdmm.", ".wlllllllmmm.",
                 ".lmmmmmmmmmd.", "..mmmmmmmdd..", "...mmmmmdd...", "............."});
}

void paint_chop(Grid& g, int) {
  paint_rows(
      g, {"..............", "......ll......", "...ll.wl.ll...", "...wldwldwldl.", "...wldwldwldl.",
          "...wldwldwldl.", "...wldwldwldl.", ".l.wllwllwlll.", ".wlllllllllmm.", ".wllllllllmmm.",
          "..wlllllllmmd.", "...lllllmmmd..", "....mmmmmdd...", ".............."});
}

void paint_kick(Grid& g, int f) {
  g.arc({4, 6}, 5, -0.8 + 0.2 * f, 0.8, 'l');
  g.arc({4, 6}, 3.4, -0.7, 0.7 + 0.2 * f, 'w');
  g.box(6, 4, 11, 8, 'm');
  g.box(7, 5, 8, 5, 'w');
  g.box(6, 8, 11, 8, 'd');
  g.outline();
}

// --- What a blow leaves

void paint_xmark(Grid& g, int) {
  g.thick_line({1, 1}, {9, 9}, 'l', 'm');
  g.thick_line({9, 1}, {1, 9}, 'l', 'm');
  g.line({2, 2}, {8, 8}, 'w');
  g.line({8, 2}, {2, 8}, 'w');
  g.outline();
}

void paint_slashx(Grid& g, int f) {
  g.line({1, 1}, {7, 11}, 'l');
  g.line({3, 1}, {9, 11}, 'w');
  g.line({5, 1}, {11, 11}, 'l');
  if (f) g.line({11, 1}, {1, 11}, 'm');
  g.outline();
}

void paint_impact(Grid& g, int f) {
  constexpr Spot CENTRE{7, 7};
  for (int k = 0; k < 8; ++k) {
    // Long and short rays alternate: 4.5 and 2.6 in frame 0, 6 and 3.5 in frame 1, which is also
    // turned by a sixteenth of a turn.
    double length = (k % 2 ? 3.5 : 6) * (f ? 1 : 0.75);
    Spot end = around(CENTRE, length, k * HALF_TURN / 4 + f * HALF_TURN / 8);
    g.line(CENTRE, end, 'l');
    g.set(end, 'm');
  }
  // Comes last, to cover the crossing of the rays.
  g.disc(CENTRE, 1.8, 'w');
}

// Shape, width, height, number of frames, flight and painter. The painters with 2 frames are those
// that use their second argument, so both must change together.
constexpr ShapeRow ROWS[] = {
    {S::needle, 13, 5, 1, ahead, paint_needle},
    {S::dart, 11, 5, 1, ahead, paint_dart},
    {S::blade, 15, 5, 1, ahead, paint_blade},
    {S::crescent, 12, 11, 1, ahead, paint_crescent},
    {S::axeslash, 15, 13, 1, ahead, paint_axeslash},
    {S::airx, 13, 13, 2, spinning, paint_airx},
    {S::drill, 15, 9, 2, ahead, paint_drill},
    {S::hammer, 13, 13, 1, spinning, paint_hammer},
    {S::anchor, 11, 13, 1, spinning, paint_anchor},
    {S::bone, 13, 5, 1, spinning, paint_bone},
    {S::coin, 9, 9, 2, upright, paint_coin},
    {S::bomb, 13, 13, 2, upright, paint_bomb},
    {S::web, 11, 11, 1, spinning, paint_web},
    {S::mesh, 11, 11, 2, spinning, paint_mesh},
    {S::beak, 13, 9, 2, ahead, paint_beak},
    {S::fang, 9, 13, 1, upright, paint_fang},
    {S::claw, 13, 13, 1, upright, paint_claw},
    {S::jaws, 13, 11, 2, upright, paint_jaws},
    {S::pincer, 13, 13, 2, upright, paint_pincer},
    {S::fist, 13, 12, 1, upright, paint_fist},
    {S::chop, 14, 14, 1, upright, paint_chop},
    {S::kick, 13, 13, 2, upright, paint_kick},
    {S::xmark, 11, 11, 1, spinning, paint_xmark},
    {S::slashx, 13, 13, 2, upright, paint_slashx},
    {S::impact, 15, 15, 2, upright, paint_impact},
};

}  // namespace

const std::span<const ShapeRow> WEAPON_SHAPES = ROWS;
