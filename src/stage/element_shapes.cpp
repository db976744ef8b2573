/*
 * Paints the sprites of the elements, from flames to ghostly orbs, into letter grids. A painter
 * gets a grid of the size in its row of `ROWS` and a frame below the row's count. Later marks
 * cover earlier ones, so large areas come before highlights, and where there is an outline it
 * comes last, around the finished shape. Frames differ by the frame number alone, also through
 * `hash_unit`, so a frame can be painted again with the same result.
 */
#include "engine/random.h"
#include "stage/effect_shapes.h"

namespace {

using enum Flight;
using S = EffectShape;
using Grid = LetterGrid;
constexpr char EMPTY = Grid::EMPTY;

// The tone of a shape lit from the upper left; `far` is the distance of its edge.
char lit_tone(double right, double down, double far, double light, double dark) {
  // The light's direction has length 1, so `lit` runs from 1 at the edge towards it to -1 at the
  // opposite one: 3 left and 4 up at `far` 5 gives (1.8 + 3.2) / 5 = 1.
  double lit = (-0.6 * right - 0.8 * down) / far;
  return lit > light ? 'l' : lit > dark ? 'm' : 'd';
}

// --- Fire

void paint_fire(Grid& g, int f) {
  for (int x = 1; x <= 9; ++x) {  // a ragged tail
    // `t` runs from 0 at the tail's end to 1 at the head; the half width grows from 0.5 to 3.1,
    // give or take 0.65.
    double t = (x - 1) / 8.0, half = 0.5 + 2.6 * t + (hash_unit(x, f, 3) - 0.5) * 1.3;
    double middle = 5 + std::sin(1.4 * x + 2.1 * f) * 0.8 * (1 - t);
    for (int y = 0; y < g.h; ++y) {
      double d = std::abs(y - middle);
      // Random holes come only in columns 1 to 3, where `t` is at most 0.25.
      if (d > half || (t < 0.3 && hash_unit(x, y + 7 * f, 5) < 0.4)) continue;
      g.set(x, y, d < 0.4 * half && t > 0.3 ? 'l' : 'm');
    }
  }
  g.fill([](int x, int y) {
    double d = std::hypot(x - 10.5, 1.1 * (y - 5));
    return d < 1.3 ? 'w' : d < 2.4 ? 'l' : d < 3.5 ? 'm' : EMPTY;
  });
  g.outline();
}

void paint_pyre(Grid& g, int f) {
  // Half the width for each row; there must be as many as the grid has rows, 13.
  constexpr double PROFILE[] = {0, 0.8, 1.2, 2, 2.8, 3.6, 4.2, 4.6, 4.6, 4.2, 3.4, 2.2, 1};
  g.fill([&](int x, int y) {
    double half = PROFILE[y] + (hash_unit(y, f, 2) - 0.5) * 0.8, d = std::abs(x - 5);
    if (d > half) return EMPTY;
    return y > 8 && d < 0.4 * half ? 'w' : d < 0.65 * half ? 'l' : 'm';
  });
  g.set(4 + f, 0, 'm');  // the tip flickers
  g.outline();
}

void paint_lava(Grid& g, int f) {
  g.disc({5, 5}, 3.4, 'm');
  g.disc({5, 5}, 2, 'l');
  for (int i = 0; i < 4; ++i) g.set({3 + 5 * hash_unit(i, f, 4), 3 + 5 * hash_unit(i, f, 5)}, 'w');
  for (int x : {2, 5, 8}) g.set(x, f, 'm');
  g.outline();
}

void paint_sun(Grid& g, int f) {
  constexpr Spot CENTRE{6, 6};
  g.disc(CENTRE, 3.2, 'l');
  g.disc(CENTRE, 1.8, 'w');
  for (int k = 0; k < 8; ++k) {
    double angle = k * HALF_TURN / 4;
    // Long and short rays change places with each frame.
    g.line(around(CENTRE, 3.6, angle), around(CENTRE, (k + f) % 2 ? 4.7 : 6, angle), 'm');
  }
}

// --- Water

void paint_drop(Grid& g, int) {
  for (int x = 2; x <= 7; ++x)
    for (int y = 0; y < g.h; ++y) {
      // The tail widens from 0 in column 2 to 2.6 in column 7, where it has run into the round
      // head.
      double half = (x - 2) / 5.0 * 2.6, d = std::abs(y - 4);
      if (d <= half) g.set(x, y, d < 0.5 * half ? 'l' : 'm');
    }
  g.fill([](int x, int y) {
    double d = std::hypot(x - 8.5, y - 4);
    return d < 1.6 ? 'l' : d < 3.3 ? 'm' : EMPTY;
  });
  g.set(9, 2, 'w');
  g.set(10, 3, 'w');
  g.outline();
}

void paint_bubble(Grid& g, int f) {
  g.fill([&](int x, int y) {
    // Frame 0 is round with radius 4.3; frame 1 is flattened to 4.6 by 4.
    double d = std::hypot((x - 5) / (4.3 + 0.3 * f), (y - 5) / (4.3 - 0.3 * f));
    return d > 1 ? EMPTY : d > 0.76 ? 'm' : 'L';
  });
  g.set(3, 3, 'w');
  g.set(4, 3, 'w');
  g.set(3, 4, 'w');
  g.set(7, 7, 'l');
  g.outline();
}

void paint_ink(Grid& g, int f) {
  g.disc({5, 5}, 3, 'm');
  g.disc({5, 5}, 1.7, 'd');
  g.set(4, 4, 'w');
  for (int k = 0; k < 5; ++k) g.set(around({5, 5}, 4.6, 1.26 * k + 0.6 * f), 'l');
  g.outline();
}

void paint_swirl(Grid& g, int f) {
  for (int i = 0; i < 60; ++i) {
    // The last step has `t` 9.44: a radius of 5.7, which just fits around cell 6, after 2.25
    // turns. Each frame adds about a third of a turn, so three close the circle.
    double t = 0.16 * i, radius = 0.5 + 0.55 * t;
    g.set(around({6, 6}, radius, 1.5 * t + 2.1 * f), radius < 2.3 ? 'w' : radius < 4.2 ? 'l' : 'm');
  }
  g.set(6, 6, 'w');
}

// --- Ice

void paint_shard(Grid& g, int) {
  g.fill([](int x, int y) {
    if (std::abs(x - 6) / 6.2 + std::abs(y - 3) / 3.4 > 1) return EMPTY;
    return y < 3 ? 'l' : 'm';
  });
  g.box(6, 3, 11, 3, 'w');
  g.set(4, 2, 'w');
  g.outline();
}

void paint_iceball(Grid& g, int f) {
  constexpr Spot CENTRE{5, 5};
  g.disc(CENTRE, 3.6, 'm');
  for (int k = 0; k < 6; ++k) {
    // Half a radian is about half the gap between spikes, so those of frame 1 stand between those
    // of frame 0.
    double angle = k * HALF_TURN / 3 + 0.5 * f;
    g.line(around(CENTRE, 3.3, angle), around(CENTRE, 5.2, angle), 'w');
  }
  g.box(3, 3, 6, 3, 'l');
  g.box(3, 4, 4, 4, 'l');
  g.set(3, 3, 'w');
}

void paint_icicle(Grid& g, int) {
  for (int x = 1; x <= 14; ++x) {
    // Full width up to column 8, then tapering to nothing at 14. Three rows remain up to column 9,
    // where it is 1.17; from 10 on only the middle one.
    double half = std::clamp((14 - x) / 6.0, 0.0, 1.0) * 1.4;
    for (int y = 0; y < g.h; ++y)
      if (std::abs(y - 2) <= half) g.set(x, y, y == 2 ? 'w' : 'm');
  }
  g.set(0, 0, 'm');
  g.set(0, 4, 'm');
  g.set(1, 1, 'm');
  g.outline();
}

void paint_flake(Grid& g, int) {
  constexpr Spot CENTRE{6, 6};
  for (int k = 0; k < 6; ++k) {
    double angle = k * HALF_TURN / 3;
    g.line(CENTRE, around(CENTRE, 5.6, angle), 'w');
    for (double aside : {0.6, -0.6})
      g.line(around(CENTRE, 3.4, angle), around(CENTRE, 4.6, angle + aside), 'l');
  }
  g.set(6, 6, 'm');
}

// --- Plants and air

void paint_leaf(Grid& g, int) {
  g.fill([](int x, int y) {
    double up = (y - 3) / 2.7;
    // Both ends narrow to row 3 alone: 5.5 / 5.6 leaves only 0.02 for `up * up`.
    if (std::abs(x - 5.5) / 5.6 + up * up > 1) return EMPTY;
    return y < 3 ? 'l' : 'm';
  });
  g.box(2, 3, 9, 3, 'd');
  g.set(4, 2, 'w');
  g.outline();
}

void paint_seed(Grid& g, int f) {
  constexpr Spot CENTRE{4, 4};
  g.disc(CENTRE, 2.7, 'm');
  g.disc(CENTRE, 1.5, 'l');
  g.set(3, 3, 'w');
  for (int k = 0; k < 4; ++k) {
    double angle = k * HALF_TURN / 2 + 0.8 + 0.4 * f;
    g.line(around(CENTRE, 2.7, angle), around(CENTRE, 4.2, angle + 0.5), 'l');
  }
  g.outline();
}

void paint_feather(Grid& g, int) {
  g.line({4, 0}, {4, 12}, 'w');
  for (int y = 1; y <= 10; ++y) {
    // Short at both ends: 1.15 at row 1, 3.35 at rows 5 and 6, 1.15 again at row 10.
    double barb = std::min(std::min(y, 11 - y) * 0.55 + 0.6, 3.6);
    g.line({4, double(y)}, {4 - barb, y + 1.5}, 'l');
    g.line({4, double(y)}, {4 + barb, y + 1.5}, 'm');
  }
  g.outline();
}

void paint_wind(Grid& g, int f) {
  g.arc({6, 5}, 4.6, -0.6 + 0.7 * f, 2.9 + 0.7 * f, 'l');
  g.arc({6, 5}, 3.6, -0.3 + 0.7 * f, 2.2 + 0.7 * f, 'w');
  // The inner arc turns by 1 radian a frame, the outer two by 0.7, so they shift against each
  // other.
  g.arc({6, 5}, 2.2, 1.8 + f, 4.6 + f, 'l');
}

// --- Earth

void paint_rock(Grid& g, int f) {
  double radii[7];
  for (int i = 0; i < 7; ++i) radii[i] = 3.6 + 1.4 * hash_unit(i, f, 9);
  g.fill([&](int x, int y) {
    double right = x - 5.5, down = y - 5;
    // Six corners lie around the rock, and `turn` counts them from the left: 2.25 mixes three
    // quarters of radius 2 with one of radius 3, and `% 6` closes the outline. Exactly to the left
    // `turn` is 6 and `t` 0, which needs the seventh radius.
    double turn = (std::atan2(down, right) + HALF_TURN) / HALF_TURN * 3,
           t = turn - std::floor(turn);
    int i = std::min(int(turn), 6);
    double radius = radii[i] * (1 - t) + radii[(i + 1) % 6] * t;
    if (std::hypot(right, down) > radius) return EMPTY;
    return lit_tone(right, down, radius, 0.35, -0.3);
  });
  g.set(6, 5, 'd');
  g.set(7, 6, 'd');
  g.set(4, 3, 'w');
  g.outline();
}

void paint_rockspike(Grid& g, int) {
  constexpr Spot CENTRE{5, 5};
  g.disc(CENTRE, 2.8, 'm');
  g.disc({4, 4}, 1.4, 'l');
  for (int k = 0; k < 6; ++k) {
    double angle = k * HALF_TURN / 3 + 0.3;
    g.thick_line(around(CENTRE, 2.5, angle), around(CENTRE, 5, angle), 'l', 'm');
  }
  g.set(4, 4, 'w');
  g.outline();
}

void paint_pillar(Grid& g, int) {
  constexpr double HALF_WIDTHS[] = {0.5, 1.2, 2, 2.6, 3, 3.2, 3.2, 3.2, 3.2, 3, 2.6, 2, 1.2};
  g.fill([&](int x, int y) {
    int right = x - 4;
    if (std::abs(right) > HALF_WIDTHS[y]) return EMPTY;
    return y < 3 && right <= 0 ? 'w' : right < 0 ? 'l' : right > 1 ? 'd' : 'm';
  });
  g.outline();
}

void paint_grain(Grid& g, int f) {
  // `hash_unit` has to stay below 1, or the tone's index would leave the five letters. The middle
  // tone is listed twice and so comes up more often.
  for (int i = 0; i < 14; ++i)
    g.set({8 * hash_unit(i, f, 1), 8 * hash_unit(i, f, 2)}, "dmmlw"[int(5 * hash_unit(i, f, 3))]);
}

void paint_blob(Grid& g, int f) {
  g.fill([&](int x, int y) {
    double right = x - 5.5, down = y - 4.8;
    // Three bulges, between radius 3.4 and 4.4, which move round with the frame.
    double radius = 3.9 + 0.5 * std::sin(3 * std::atan2(down, right) + 2 * f);
    if (std::hypot(right, down) > radius) return EMPTY;
    return lit_tone(right, down, radius, 0.4, -0.35);
  });
  g.box(3, 3, 4, 3, 'w');
  g.box(6, 9, 6, 9 + f, 'm');  // it drips
  g.outline();
}

// --- Sparks and spirits

void paint_bolt(Grid& g, int f) {
  // One path for each frame, so the row in `ROWS` may not promise more than two.
  constexpr Spot CORNERS[2][5] = {{{0, 6}, {4, 2}, {7, 7}, {10, 2}, {14, 5}},
                                  {{0, 3}, {4, 7}, {7, 2}, {10, 7}, {14, 4}}};
  for (int i = 0; i < 4; ++i) g.thick_line(CORNERS[f][i], CORNERS[f][i + 1], 'w', 'l');
  g.outline();
}

void paint_orbelec(Grid& g, int f) {
  constexpr Spot CENTRE{6, 6};
  for (int k = 0; k < 6; ++k) {
    double angle = k * HALF_TURN / 3 + 0.5 * f;
    // Out to a point 0.35 radians aside and back to the ray: a jagged spark.
    Spot bend = around(CENTRE, 5.6, angle + 0.35);
    g.line(around(CENTRE, 4.6, angle), bend, 'l');
    g.line(bend, around(CENTRE, 6.3, angle), 'w');
  }
  g.disc(CENTRE, 4.2, 'm');
  g.disc(CENTRE, 2.9, 'l');
  g.disc(CENTRE, 1.4, 'w');
  g.outline();
}

void paint_cannon(Grid& g, int f) {
  constexpr Spot CENTRE{7, 7};
  g.disc(CENTRE, 5.2, 'm');
  g.disc(CENTRE, 3.6, 'l');
  g.disc(CENTRE, 2, 'w');
  for (double side : {0.0, HALF_TURN}) g.arc(CENTRE, 6.8 + 0.4 * f, side - 1.2, side + 1.2, 'l');
  g.outline();
}

void paint_ball(Grid& g, int f) {
  g.fill([&](int x, int y) {
    double d = std::hypot(x - 5, y - 5);
    // Frame 1 also takes in the cells at distances 4.24 and 4.47, so the ball pulses.
    return d < 1.5 ? 'w' : d < 2.9 ? 'l' : d < 4.2 + 0.3 * f ? 'm' : EMPTY;
  });
  g.set(3, 3, 'w');
  g.outline();
}

void paint_mistorb(Grid& g, int f) {
  g.disc({5, 5}, 2, 'l');
  g.set(5, 5, 'w');
  for (int k = 0; k < 8; ++k)
    g.set(around({5, 5}, 3.6 + 1.4 * hash_unit(k, f, 9), k * HALF_TURN / 4 + 0.4 * f),
          k % 2 ? 'm' : 'w');
}

void paint_shadow(Grid& g, int f) {
  g.fill([](int x, int y) {
    double d = std::hypot(x - 6, y - 6);
    return d < 1.6 ? 'l' : d < 3 ? 'm' : d < 4.4 ? 'd' : EMPTY;
  });
  for (int k = 0; k < 6; ++k)
    g.set(around({6, 6}, 4.8 + 1.4 * hash_unit(k, f, 4), 1.05 * k + 0.7 * f), 'm');
  g.set(5, 5, 'w');
  g.outline();
}

// The tables and coordinates in the painters are made for these sizes and frame counts; change
// them together.
constexpr ShapeRow ROWS[] = {
    {S::fire, 15, 11, 3, ahead, paint_fire},
    {S::pyre, 11, 13, 3, upright, paint_pyre},
    {S::lava, 11, 11, 2, upright, paint_lava},
    {S::sun, 13, 13, 2, spinning, paint_sun},
    {S::drop, 13, 9, 1, ahead, paint_drop},
    {S::bubble, 11, 11, 2, upright, paint_bubble},
    {S::ink, 11, 11, 2, upright, paint_ink},
    {S::swirl, 13, 13, 3, spinning, paint_swirl},
    {S::shard, 13, 7, 1, ahead, paint_shard},
    {S::iceball, 11, 11, 2, spinning, paint_iceball},
    {S::icicle, 15, 5, 1, ahead, paint_icicle},
    {S::flake, 13, 13, 1, spinning, paint_flake},
    {S::leaf, 12, 7, 1, spinning, paint_leaf},
    {S::seed, 9, 9, 2, upright, paint_seed},
    {S::feather, 9, 13, 1, upright, paint_feather},
    {S::wind, 13, 11, 2, spinning, paint_wind},
    {S::rock, 12, 11, 3, spinning, paint_rock},
    {S::rockspike, 11, 11, 1, spinning, paint_rockspike},
    {S::pillar, 9, 13, 1, upright, paint_pillar},
    {S::grain, 9, 9, 2, upright, paint_grain},
    {S::blob, 12, 11, 2, upright, paint_blob},
    {S::bolt, 15, 10, 2, ahead, paint_bolt},
    {S::orbelec, 13, 13, 2, spinning, paint_orbelec},
    {S::cannon, 15, 15, 2, upright, paint_cannon},
    {S::ball, 11, 11, 2, upright, paint_ball},
    {S::mistorb, 11, 11, 2, upright, paint_mistorb},
    {S::shadow, 13, 13, 3, upright, paint_shadow},
};

}  // namespace

// `const` alone would keep this name inside the file; the `extern` in the header makes it visible
// to `row_of`.
const std::span<const ShapeRow> ELEMENT_SHAPES = ROWS;
