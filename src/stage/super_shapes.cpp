// Sprites of super moves.

#include <string_view>

#include "engine/random.h"
#include "stage/effect_shapes.h"

namespace {

using enum Flight;
using S = EffectShape;
using Grid = LetterGrid;
constexpr char EMPTY = Grid::EMPTY;

// A dancing flame with a face.
void paint_flamelet(Grid& g, int f) {
  constexpr double CENTRE_X = 7, HEAD_Y = 13;
  g.fill([&](int x, int y) {
    double up = std::clamp((HEAD_Y - y) / HEAD_Y, 0.0, 1.0);
    // Each frame shifts the wave by a quarter turn, so four frames make a loop. `up` is 0 from the
    // head down, which keeps the face still while the tip sways most.
    double sway = std::sin(0.45 * y + f * HALF_TURN / 2) * 2.6 * up;
    // Below HEAD_Y a half circle with a radius of 6, above it a tongue that starts equally wide
    // and narrows to the tip. The hash roughens its edge anew in each row and frame.
    double half = y > HEAD_Y ? std::sqrt(std::max(0.0, 36 - (y - HEAD_Y) * (y - HEAD_Y)))
                             : 6 * std::pow(1 - up, 0.8) + (hash_unit(y, f, 3) - 0.5);
    double out = std::abs(x - CENTRE_X - sway) / std::max(0.3, half);
    if (out > 1 || half < 0.4) return EMPTY;
    // Colours cool outwards and upwards: the middle of the head is 'w', while the tip is at least
    // 0.75 and so never is.
    double heat = out + 0.75 * up + 0.1 * std::max(0.0, y - HEAD_Y);
    return heat < 0.42 ? 'w' : heat < 0.85 ? 'l' : 'm';
  });
  g.outline();
  for (int x : {5, 9}) g.box(x, 12, x, 13, 'o');
}

// Hand-drawn sprites.
template <size_t rows>
void copy(Grid& g, const std::string_view (&drawing)[rows]) {
  // The grid's size decides which letters are read, and string_view doesn't check its index, so a
  // drawing needs as many rows and letters as its entry in ROWS says.
  g.fill(
      [&](int x, int y) { return drawing[y][size_t(x)] == '.' ? EMPTY : drawing[y][size_t(x)]; });
}

// Seen from above.
void paint_bee(Grid& g, int f) {
  constexpr std::string_view WINGS_SPREAD[] = {
      ".....oooo........", "....owwwwoo......", "....owwwwwwo.....", ".....owwwwwwo....",
      "......owwwwwo....", "...oooooooooooo..", "..olloollooolldo.", "ooollooolloolldwo",
      "..ommoommooommdo.", "...oooooooooooo..", "......owwwwwo....", ".....owwwwwwo....",
      "....owwwwwwo.....", "....owwwwoo......", ".....oooo........"};
  constexpr std::string_view WINGS_BACK[] = {
      ".................", ".................", ".ooooo...........", "owwwwwoooo.......",
      ".oowwwwwwwoo.....", "...oooooooooooo..", "..olloollooolldo.", "ooollooolloolldwo",
      "..ommoommooommdo.", "...oooooooooooo..", ".oowwwwwwwoo.....", "owwwwwoooo.......",
      ".ooooo...........", ".................", "................."};
  // The body fills rows 5 to 9 alike in both drawings, so only the wings seem to beat.
  if (f)
    copy(g, WINGS_BACK);
  else
    copy(g, WINGS_SPREAD);
}

void paint_soul(Grid& g, int f) {
  constexpr double CENTRE_X = 6, HEAD_Y = 5;
  g.fill([&](int x, int y) {
    // Frames are a third of a turn apart, to loop after three. The sway grows with `down`, so the
    // head stays in place under its face.
    double down = std::max(0.0, (y - HEAD_Y) / 12),
           sway = std::sin(0.6 * y + f * 2 * HALF_TURN / 3) * 2 * down;
    // The root of 23 is about 4.8, so the round head meets the tail without a step. The tail
    // narrows slowly at first: halfway down it still has 3.6.
    double half = y < HEAD_Y ? std::sqrt(std::max(0.0, 23 - (y - HEAD_Y) * (y - HEAD_Y)))
                             : 4.8 * (1 - down * down);
    // Keeps its sign, because the shading tells left from right: light on the left, darker on the
    // right.
    double out = x - CENTRE_X - sway;
    if (std::abs(out) > half || half < 0.6) return EMPTY;
    return down > 0.7 ? 'L' : out > 0.45 * half ? 'm' : out > -0.2 * half || y > 9 ? 'l' : 'w';
  });
  g.outline();
  for (int x : {4, 7}) g.box(x, 4, x, 6, 'o');
  g.box(5, 8, 6, 8, 'o');
}

// A bud that opens.
void paint_blossom(Grid& g, int f) {
  constexpr Spot CENTRE{12, 11};
  // Indexed by the frame, so both need an entry for each of the three frames in ROWS.
  double reach[] = {2.5, 5, 6.8}, petal[] = {2.4, 3.8, 4.6};
  for (int ring : {0, 1})
    for (int k = 0; k < 6; ++k) {
      // The inner ring is turned by 0.5, about half the gap between two petals, so that its petals
      // show between the outer ones. It is drawn second and lies on top.
      double angle = k * HALF_TURN / 3 + 0.5 * ring;
      Spot at = around(CENTRE, reach[f] * (ring ? 0.55 : 1), angle);
      double size = petal[f] * (ring ? 0.7 : 1);
      g.disc(at, size, ring ? 'l' : 'm');
      g.disc({at.x - 0.8, at.y - 1}, size * 0.55, ring ? 'w' : 'l');
    }
  g.outline();
  g.disc(CENTRE, f ? 2.2 : 1.2, 'o');
  g.disc(CENTRE, f ? 1.5 : 0.7, 'w');
}

// A translucent block around a frozen creature.
void paint_iceblock(Grid& g, int) {
  g.fill([&](int x, int y) {
    // The top edge is lowest in number at x = 8 and slopes away to both sides, with a ledge of two
    // pixels right of 11. `side` narrows from 10 at row 20 to 7.6 at row 0.
    double top = std::abs(x - 8) * 0.45 + (x > 11 ? 2 : 0),
           side = 10 - (y > 20 ? 0 : 0.12 * (20 - y));
    if (y < top + 1 || std::abs(x - 11) > side || y > 25 - std::abs(x - 11) * 0.2) return EMPTY;
    // The first match wins, so the two bright rows under the top edge run unbroken across the
    // streaks that follow.
    if (y < top + 3) return 'w';
    if (x == 5 || x == 16 || (x < 5 && y % 7 == 3)) return 'l';
    if ((x + y) % 11 == 0 && x > 6 && x < 12) return 'w';
    return 'L';
  });
  g.outline();
}

// Thorny canes grow out of the ground and close over it.
void paint_bramble(Grid& g, int f) {
  // The share of each cane that a frame shows. Points are the same in every frame, so canes
  // lengthen along a fixed path: 16, 28 and then 40 steps.
  double grown[] = {0.4, 0.7, 1};
  struct Arc {
    double foot, over, end;
  };
  constexpr Arc CANES[] = {{2, 5, 20}, {22, 19, 5}, {7, 14, 23}, {17, 9, 1}};
  for (int c = 0; c < 4; ++c) {
    const Arc& a = CANES[c];
    double high = 19 - 2 * c;
    for (int i = 0; i <= 40 * grown[f]; ++i) {
      // A quadratic Bézier curve from `foot` to `end`, pulled towards `over` without reaching it.
      // Halfway, the first cane is at x = 8, y = 10.5, though its pull is 19 high.
      double k = i / 40.0, before = (1 - k) * (1 - k), middle = 2 * k * (1 - k), after = k * k;
      Spot at{before * a.foot + middle * a.over + after * a.end,
              21 - middle * high - after * (4 + c)};
      g.set({at.x, at.y}, 'm');
      g.set({at.x + 1, at.y}, 'd');
      // Thorns alternate between the left and right side, each kind once in seven steps.
      if (i % 7 == 3) g.set({at.x - 1, at.y - 1}, 'w');
      if (i % 7 == 6) g.set({at.x + 2, at.y - 1}, 'l');
    }
  }
  g.outline();
}

// Its thread turns.
void paint_auger(Grid& g, int f) {
  constexpr double CENTRE_Y = 12;
  g.fill([&](int x, int y) {
    double off = y - CENTRE_Y;
    if (x < 9) {
      if (std::abs(off) > (x < 3 ? 7 : 10)) return EMPTY;
      return off < -5 ? 'l' : off > 4 ? 'd' : 'm';
    }
    // Past the tip at 42 a negative width rejects every row, the middle one too.
    double half = x < 42 ? 11.5 * std::pow((42 - x) / 33.0, 0.85) : -1;
    if (std::abs(off) > half) return EMPTY;
    double round = off / std::max(1.0, half);
    // The thread repeats every 8 pixels, and `round` slants it across the cone. Each frame moves
    // it a quarter on, so four frames loop. At x = 20 on the axis the fraction is 0.5, 0.25 and 0
    // in the first three frames: 'm', 'm', then the dark groove.
    double thread = (x + 5 * round) / 8 - f / 4.0;
    // Rounding down, not towards zero, leaves a fraction from 0 to 1 for negative values as well.
    thread -= std::floor(thread);
    if (thread < 0.2) return 'o';
    if (thread > 0.75) return round < 0.3 ? 'w' : 'l';
    return round < -0.45 ? 'l' : round > 0.5 ? 'd' : 'm';
  });
  g.outline();
}

// Sweets in a dream cloud.
void paint_dream(Grid& g, int f) {
  for (Spot at : {Spot{6, 10}, {11, 6}, {17, 6}, {21, 10}, {16, 12}, {10, 12}})
    g.disc(at, 4.6, 'w');
  g.fill([&](int x, int y) { return g.at(x, y) == 'w' && y > 13 ? 'l' : EMPTY; });
  g.outline();
  // The sweet bobs by one pixel between the two frames, while the cloud stays.
  double middle = 9 + f;
  for (double side : {-1.0, 1.0})  // the ends of the wrapping
    for (int i = 0; i < 3; ++i)
      g.line({13.5 + side * (4 + i), middle - i}, {13.5 + side * (4 + i), middle + i}, 'd');
  g.disc({13.5, middle}, 3.4, 'm');
  g.line({11.5, middle + 1}, {14.5, middle - 2}, 'w');
  g.line({13.5, middle + 2}, {15.5, middle}, 'l');
}

// A fist that comes from the left.
void paint_punch(Grid& g, int) {
  constexpr std::string_view FIST[] = {
      "..........oooooooooo.....", ".......ooollllllllllooo..", "....ooolllllllllollllllo.",
      "oooolllllmmmmmmmollmmmmmo", "owwlmmmmmmmmmmmmommmmmmmo", "owwlmmmmmmmmmmmmoooooooo.",
      "owwlmmmmmmmmmmmmollllllo.", "owwlmmmmmmmmmmmmolmmmmmmo", "olllmmmmmmmmmmmmommmmmmmo",
      "owwlmmmmmmmmmmmmoooooooo.", "owwlmmmmmmmooooooolllllo.", "owwlmmmmmoollllllloommmmo",
      "olllmmmmollllmmmmmmlommmo", "owwlmmmmolmmmmmmmmmmooo..", "owwldmmmommmmmmmmmddolmo.",
      "oooodddddoommmmmddooommo.", "....oodddddooooooommddo..", "......ooddddddddddddoo...",
      "........oooooooooooo....."};
  copy(g, FIST);
}

// An explosion: a flash, then drifting clouds.
void paint_boom(Grid& g, int f) {
  constexpr Spot CENTRE{17, 15};
  if (f == 0) {
    for (int k = 0; k < 12; ++k) {
      double angle = k * HALF_TURN / 6 + 0.2, far = k % 2 ? 14 : 10;
      // Three lines from a broad foot meet at one tip and make a solid spike; long and short
      // spikes take turns.
      for (double aside : {-0.16, 0.0, 0.16})
        g.line(around(CENTRE, 4, angle + aside), around(CENTRE, far, angle), 'l');
    }
    g.disc(CENTRE, 8, 'l');
    g.disc(CENTRE, 6, 'w');
    return g.outline();
  }
  for (int k = 0; k < 9; ++k) {
    // The hashes don't depend on the frame, so each cloud keeps its direction as it moves from 8.6
    // to 11.2 pixels out and shrinks by 1.3.
    double angle = k * 2 * HALF_TURN / 9 + 0.5 * hash_unit(k, 1, 4),
           size = 4.8 - 1.3 * f + hash_unit(k, 2, 4);
    Spot at = around(CENTRE, 6 + 2.6 * f, angle);
    g.disc(at, size, f == 1 ? 'm' : 'd');
    g.disc({at.x - 1, at.y - 1}, size * 0.65, f == 1 ? 'l' : 'm');
    if (f == 1) g.disc({at.x - 1, at.y - 1}, size * 0.3, 'w');
  }
  if (f == 1) g.disc(CENTRE, 5, 'l'), g.disc(CENTRE, 3, 'w');
  g.outline();
}

// Rolls to the right in its first eight frames, towards the viewer in the others.
void paint_boulder(Grid& g, int f) {
  constexpr int PLANE_COUNT = 22;
  double turn = f % 8 * 2 * HALF_TURN / 8, sine = std::sin(turn), cosine = std::cos(turn);
  struct Plane {
    double x, y, z, far;
  } planes[PLANE_COUNT];
  // The stone is the space enclosed by 22 planes, each with a unit normal and a distance `far`
  // from the centre. Even steps in z and turns of 2.4 radians, close to the golden angle, spread
  // them over a sphere. The hashes ignore the frame, so the stone keeps its shape as it turns.
  for (int i = 0; i < PLANE_COUNT; ++i) {
    double z = 1 - (2 * i + 1.0) / PLANE_COUNT, flat = std::sqrt(1 - z * z);
    double way = 2.4 * i + 0.7 * hash_unit(i, 3, 8);
    double x = flat * std::cos(way), y = flat * std::sin(way);
    double& rolls = f < 8 ? x : y;
    // `rolls` refers to x or y itself, so the old value must be saved: z needs it after the next
    // line has overwritten it.
    double before = rolls;
    rolls = before * cosine + z * sine;
    z = z * cosine - before * sine;
    planes[i] = {x, y, z, 0.86 + 0.12 * hash_unit(i, 5, 8)};
  }
  g.fill([&](int column, int row) {
    double x = (2 * column + 1.0) / g.w - 1, y = (2 * row + 1.0) / g.h - 1;
    double high = 9, low = -9, lit = 0;
    for (const Plane& p : planes) {
      // Looks straight through the stone at this pixel. Planes facing the viewer limit its depth
      // from the front, those facing away from behind; one seen edge-on can only rule the pixel
      // out.
      double room = p.far - p.x * x - p.y * y;
      if (p.z > 0.01) {
        // The nearest limit is the visible face, and its normal alone sets the light, which comes
        // from the upper left. Each face therefore has one flat tone.
        if (room / p.z < high) high = room / p.z, lit = 0.74 * p.z - 0.4 * p.x - 0.53 * p.y;
      } else if (p.z < -0.01) {
        low = std::max(low, room / p.z);
      } else if (room < 0) {
        return EMPTY;
      }
    }
    if (high < low) return EMPTY;
    return lit > 0.93 ? 'w' : lit > 0.68 ? 'l' : lit > 0.3 ? 'm' : 'd';
  });
  g.outline();
}

// The fourth value is the number of frames, and painters rely on it: blossom and bramble index
// arrays of three with the frame, and boulder needs 16 for its two rolls of eight.
constexpr ShapeRow ROWS[] = {
    {S::flamelet, 15, 21, 4, upright, paint_flamelet},
    {S::bee, 17, 15, 2, ahead, paint_bee},
    {S::soul, 13, 18, 3, upright, paint_soul},
    {S::blossom, 25, 23, 3, upright, paint_blossom},
    {S::iceblock, 23, 28, 1, upright, paint_iceblock},
    {S::bramble, 26, 23, 3, upright, paint_bramble},
    {S::auger, 44, 25, 4, ahead, paint_auger},
    {S::dream, 28, 19, 2, upright, paint_dream},
    {S::punch, 25, 19, 1, ahead, paint_punch},
    {S::boom, 35, 31, 3, upright, paint_boom},
    {S::boulder, 33, 31, 16, upright, paint_boulder},
};

}  // namespace

const std::span<const ShapeRow> SUPER_SHAPES = ROWS;
