/*
 * Lists the things a creature can carry on its back, each as a name, a way to sit there and the
 * pieces that make it up. Simple ones are written straight into the table at the end; larger ones
 * come from functions without arguments, which share no state and are called once each while the
 * table is initialised. In all of them x runs to the sides, y ahead and z up. Several start below
 * zero, so that no gap shows between them and the back.
 */
#include "creatures/pieces.h"

namespace {

// A hoop, as wide as `radius`, that looks ahead.
Piece hoop(float radius, float back, float up, float r, uint8_t colour = NONE) {
  Piece rim = bent({}, colour);
  // Thirteen knots for twelve steps: the last falls on the first and closes the ring. The walk
  // starts at the top, and knot 3, at 90 degrees, lies at x = `radius` and z = `up`.
  for (int i = 0; i <= 12; ++i) {
    float a = TAU * float(i) / 12;
    rim.knots.push_back({{radius * std::sin(a), back, up + radius * std::cos(a)}, r});
  }
  return rim;
}

// A ring of fire with rays, which doesn't hide the creature from behind.
std::vector<Piece> sun() {
  constexpr float UP = 3, BACK = -3.2f;
  std::vector<Piece> pieces;
  for (Piece ray : around(12, SPIKE, 7.8f, UP, 1.7f, 4.6f, NONE)) {
    ray.at.y = BACK;
    // The count of pieces so far tells odd rays from even ones, so the rays must go in before
    // anything else. The first is plain, the second shaded, and so on.
    pieces.push_back(pieces.size() % 2 ? shaded(ray) : ray);
  }
  // The broad hoop covers radii from 5.7 to 9.1 and the thin one from 5.4 to 7, so the middle
  // stays open.
  pieces.push_back(hoop(7.4f, BACK, UP, 1.7f));
  pieces.push_back(hoop(6.2f, BACK, UP, .8f, HORN));
  return pieces;
}

// A toothed wheel that stands behind the shoulders.
std::vector<Piece> cogwheel() {
  constexpr float UP = 4, RADIUS = 6.4f, BACK = -3;
  std::vector<Piece> pieces;
  // `around` lays the teeth out in a ring; setting y afterwards moves each of them back into the
  // plane of the hoop.
  for (Piece tooth : around(10, PLATE, RADIUS, UP, 1.5f, 2.6f, NONE)) {
    tooth.at.y = BACK;
    pieces.push_back(tooth);
  }
  pieces.push_back(hoop(RADIUS, BACK, UP, 1.3f));
  // Each bar runs through the hub from rim to rim, so three of them make six spokes. The one at 0
  // degrees goes from z = -2.4 up to 10.4.
  for (float a : {0.f, 60.f, 120.f}) {
    float s = RADIUS * std::sin(degrees(a)), c = RADIUS * std::cos(degrees(a));
    pieces.push_back(shaded(bent({{-s, BACK, UP - c, .8f}, {s, BACK, UP + c, .8f}})));
  }
  pieces.push_back(round({0, BACK, UP}, {1.9f, 1.2f, 1.9f}, HORN));
  return pieces;
}

// A round tent with a striped roof and a pennon.
std::vector<Piece> tent() {
  // An even number, so that the two colours still alternate where the ring closes. At the eaves
  // the strips are 5.4 apart and 5.2 wide, so they nearly touch.
  constexpr int STRIPES_AROUND = 10;
  constexpr float EAVES = 8.6f, HIGH = 5;
  std::vector<Piece> pieces = {round({0, 0, 2.4f}, {7.4f, 7, 4}, SECOND),
                               bent({{0, 0, 12, .6f}, {0, 0, 18, .6f}}, HORN),
                               flat(TRIANGLE, {0, 0, 16.6f}, 80, 0, 1.6f, 5, HORN)};
  for (int i = 0; i < STRIPES_AROUND; ++i) {
    float a = TAU * float(i) / STRIPES_AROUND, s = std::sin(a), c = std::cos(a);
    uint8_t colour = i % 2 ? SECOND : NONE;
    Vec3 foot{EAVES * s, EAVES * c, HIGH};
    // A strip runs from the eaves at z = 5 over 9 to the tip at 14 and gets thinner on the way, as
    // all ten meet there.
    pieces.push_back(bent({{foot.x, foot.y, foot.z, 2.6f},
                           {.55f * foot.x, .55f * foot.y, HIGH + 4, 1.9f},
                           {0, 0, HIGH + 9, .6f}},
                          colour));
    // A ball in the strip's own colour hangs below its foot and gives the roof a scalloped edge.
    pieces.push_back(round(foot - Vec3{0, 0, 1.6f}, {2.5f, 2.5f, 1.6f}, colour));
  }
  return pieces;
}

// Three masts under full sail.
std::vector<Piece> rigging() {
  std::vector<Piece> pieces;
  auto mast = [&](float ahead, float height, float width) {
    pieces.push_back(bent({{0, ahead, -2, .7f}, {0, ahead, height, .5f}}, HORN));
    // Two sails on each mast, the upper one narrower and lower in height. On the mast of 18 they
    // reach from 2.5 to 10.1 and from 10.8 to 16.2, so they don't touch. Both hang 1.2 ahead of
    // the wood.
    for (float from : {.14f, .6f}) {
      float half = from < .5f ? width : .7f * width, high = from < .5f ? .42f : .3f;
      pieces.push_back(flat(CLOTH, {0, ahead + 1.2f, from * height}, 0, 0, half, high * height));
    }
    pieces.push_back(flat(TRIANGLE, {0, ahead, height}, 80, 0, 1, 3.4f, SECOND));
  };
  mast(-6, 13, 4.6f), mast(0, 18, 6.6f), mast(6, 14, 5);
  return pieces;
}

// Two glasses between boards; half of the sand has run.
std::vector<Piece> hourglass() {
  // The sand below is wider than its glass, 4.2 to 3.4, since it would vanish inside it otherwise.
  // In the same way the upper sand reaches down to z = 9, below the glass that ends at 10.6. The
  // thin stroke between them is the sand that falls.
  std::vector<Piece> pieces = {
      round({0, 0, 6}, {3.4f, 3.4f, 3.4f}, SECOND), round({0, 0, 2.6f}, {4.2f, 4.2f, 2.4f}, MAIN),
      round({0, 0, 13.6f}, {3.9f, 3.9f, 3}, SECOND), round({0, 0, 10.8f}, {2.6f, 2.6f, 1.8f}, MAIN),
      bent({{0, 0, 8, .8f}, {0, 0, 11, .8f}}, MAIN)};
  // Boards at both ends, and posts at either side that run from one to the other.
  for (float z : {0.f, 17.4f}) pieces.push_back(round({0, 0, z}, {7.4f, 6, 1.1f}));
  for (Vec2 at : {Vec2{-6, 0}, Vec2{6, 0}})
    pieces.push_back(bent({{at.x, at.y, 0, .7f}, {at.x, at.y, 17, .7f}}));
  return pieces;
}

// A gate of two pillars and a lintel around the creature, with a light on either side.
std::vector<Piece> gate() {
  std::vector<Piece> pieces = {rock(CUBE, {0, 0, 17}, 0, 0, {12.6f, 1.9f, 1.8f}, HORN),
                               rock(CUBE, {0, 0, 13.6f}, 0, 0, {9.6f, 1.4f, 1.2f}, HORN)};
  for (float side : {-1.f, 1.f}) {
    // The sizes are halves, so a pillar centred at 4 reaches from -10 to 18: down past the back,
    // and up into the upper lintel, which begins at 15.2.
    pieces.push_back(rock(CUBE, {side * 8, 0, 4}, 0, 0, {1.9f, 1.8f, 14}, HORN));
    pieces.push_back(burning({side * 9.8f, 0, 18}, 0, 0, 2, 6));
  }
  return pieces;
}

// Smokestacks of different heights, and the fire in them.
std::vector<Piece> chimneys() {
  std::vector<Piece> pieces;
  auto stack = [&](Vec2 at, float height, float r) {
    // Bands and fire are sized by `r`, so that a thicker stack has a larger flame: with 2.1 it is
    // 5.9 long. The foot at -2 is a fifth wider than the top.
    pieces.push_back(bent({{at.x, at.y, -2, r * 1.2f}, {at.x, at.y, height, r}}));
    pieces.push_back(round({at.x, at.y, height * .6f}, {r * 1.3f, r * 1.3f, .7f}, HORN));
    pieces.push_back(round({at.x, at.y, height}, {r * 1.4f, r * 1.4f, .9f}, HORN));
    pieces.push_back(burning({at.x, at.y, height + .4f}, 0, 0, r * 1.1f, r * 2.8f));
  };
  // The third stands behind the gap between the other two and is the highest, so that it shows
  // above them from ahead.
  stack({-5, 0}, 12, 1.8f), stack({5, 0}, 9.6f, 1.8f), stack({0, -1.6f}, 15, 2.1f);
  return pieces;
}

// Blades of ice that burst out to all sides.
std::vector<Piece> glacier() {
  std::vector<Piece> pieces;
  // These are not positions: x is the tilt to the side, y the lean and z the size. The pairs
  // mirror each other in x.
  for (Vec3 blade : {Vec3{-74, 0, 6.6f}, Vec3{74, 0, 6.6f}, Vec3{-46, -8, 8}, Vec3{46, -8, 8},
                     Vec3{-22, 8, 8.4f}, Vec3{22, 8, 8.4f}, Vec3{0, 0, 9.6f}}) {
    float s = std::sin(degrees(blade.x)), c = std::cos(degrees(blade.x));
    // The centre lies one size out along the tilt and the half length is 1.1 sizes, so each blade
    // starts a tenth of its size behind the common root and leaves no hole there.
    pieces.push_back(rock(SHARD, {blade.z * s, 0, blade.z * c}, blade.x, blade.y,
                          {.4f * blade.z, .4f * blade.z, 1.1f * blade.z}));
  }
  return pieces;
}

// Six arms with branches.
std::vector<Piece> snowflake() {
  constexpr float UP = 7, ARM_LENGTH = 10;
  std::vector<Piece> pieces;
  for (int i = 0; i < 6; ++i) {
    float a = TAU * float(i) / 6;
    // Turns a place on the arm, so far out and so far beside it, into the picture's plane. At 90
    // degrees `point(4, 0)` gives x = 4 and z = 7.
    auto point = [&](float along, float beside) {
      return Bend{along * std::sin(a) + beside * std::cos(a), -2,
                  UP + along * std::cos(a) - beside * std::sin(a), .8f};
    };
    pieces.push_back(bent({point(0, 0), point(ARM_LENGTH, 0)}));
    for (float side : {-1.f, 1.f}) {
      // Branches start on the arm and end farther out, so they point away from the centre; the
      // outer pair is a little shorter.
      pieces.push_back(bent({point(4, 0), point(6.4f, side * 2.2f)}));
      pieces.push_back(bent({point(6.8f, 0), point(9, side * 2)}));
    }
  }
  pieces.push_back(rock(GEM, {0, -2, UP}, 0, 0, {2.6f, 1.6f, 2.6f}, HORN));
  return pieces;
}

// A flower as large as a boat, with a heart of light.
std::vector<Piece> lotus() {
  std::vector<Piece> pieces;
  auto ring = [&](int count, float radius, float lean, float half_width, float length) {
    for (int i = 0; i < count; ++i) {
      // The half step keeps petals from standing straight ahead: with eight, the first is at 22.5
      // degrees.
      float a = TAU * (float(i) + .5f) / float(count);
      // Petals in front lean ahead by a fifth of what they would otherwise. In the outer ring that
      // is .44 instead of 2.2 for the first petal.
      float ahead = std::cos(a), clear = ahead > 0 ? .2f : 1;  // of the face
      Vec3 way{std::sin(a) * lean, ahead * clear * lean, 1};
      Piece petal = towards(
          way, flat(LEAF, {std::sin(a) * radius, ahead * radius - 4, 0}, 0, 0, half_width, length));
      petal = lined(petal, SECOND, .6f);
      pieces.push_back(i % 2 ? shaded(petal) : petal);
    }
  };
  // The outer ring leans by 2.4 to a rise of 1, the inner by .8, so the inner petals stand
  // steeper. Both counts are even, which keeps plain and shaded petals in turn all around.
  ring(8, 2.4f, 2.4f, 2.6f, 11), ring(6, 1.6f, .8f, 2.4f, 10.6f);
  pieces.push_back(glowing({0, -4, 8}, 2.6f));
  return pieces;
}

// A bowl of twigs around the whole bird, eggs and all.
std::vector<Piece> nest() {
  constexpr int TWIGS = 12;
  // Half sizes to the side and ahead, and the height of the floor. DEEP is a length here, not a
  // tone.
  constexpr float WIDE = 9.4f, DEEP = 8, LOW = -8;
  std::vector<Piece> pieces = {round({-6, -1, LOW + 5}, {2.6f, 2.4f, 3.4f}),
                               round({6, -1, LOW + 5}, {2.6f, 2.4f, 3.4f}),
                               round({0, -5, LOW + 5}, {2.6f, 2.4f, 3.4f})};
  for (int i = 0; i < TWIGS; ++i) {
    // Twigs begin .52 apart but span .8, so each overlaps the next. Even ones rise from 0 to 2.6
    // above the floor and odd ones sink from 2.2 to .4, so they cross as if woven.
    float a = TAU * float(i) / TWIGS, b = a + .8f, up = i % 2 ? 2.2f : 0;
    pieces.push_back(
        round({.8f * WIDE * std::sin(a), .8f * DEEP * std::cos(a), LOW}, {3, 3, 3}, EARTH));
    pieces.push_back(
        shaded(bent({{WIDE * std::sin(a), DEEP * std::cos(a), LOW + up, .8f},
                     {1.1f * WIDE * std::sin(b), 1.1f * DEEP * std::cos(b), LOW + 2.6f - up, .7f}},
                    HORN),
               uint8_t(i % 2)));
  }
  return pieces;
}

// Long cards in a fan, each with a sign.
std::vector<Piece> cards() {
  std::vector<Piece> pieces;
  int turn = 0;
  for (float a : {-72.f, 72.f, -36.f, 36.f, 0.f}) {
    float s = std::sin(degrees(a)), c = std::cos(degrees(a));
    // Those in the middle lie on top, from whichever side.
    float deep = -1.6f - .9f * float(turn++ / 2 % 2);
    auto at = [&](float out) { return Vec3{out * s, deep, out * c}; };
    pieces.push_back(flat(BOARD, at(5), a, 0, 3.5f, 10.6f, ACCENT));
    // The inner face starts 1 farther out and is 2 shorter, which leaves an even border. There is
    // one in front and one behind, so the card looks the same from both sides.
    pieces.push_back(flat(BOARD, at(6) + Vec3{0, .5f, 0}, a, 0, 2.3f, 8.6f));
    pieces.push_back(flat(BOARD, at(6) - Vec3{0, .5f, 0}, a, 0, 2.3f, 8.6f));
    // Thicker than the card, so that the sign shows on both of its sides.
    pieces.push_back(round(at(10.2f), {1.3f, 1.4f, 1.3f}, HORN));
  }
  return pieces;
}

// Rings of wind, ever wider, each a little aside of the one below.
std::vector<Piece> tornado() {
  std::vector<Piece> pieces;
  for (int i = 0; i < 7; ++i) {
    // The radius grows from 2 to 8.9 and the shift stays within 1.3 to either side. Layers are 2.5
    // apart and 3.8 high, so they overlap.
    float r = 2 + 1.15f * float(i), aside = 1.3f * std::sin(1.3f * float(i));
    Piece layer = round({aside, 0, 2.5f * float(i)}, {r, r, 1.9f}, i % 2 ? SECOND : NONE);
    pieces.push_back(layer);
  }
  return pieces;
}

// Arches of bone around a flame.
std::vector<Piece> ribs() {
  std::vector<Piece> pieces = {burning({0, -1, 2}, 0, 0, 3.4f, 10)};
  for (float along : {-8.f, -3.5f, 1.f})
    for (float side : {-1.f, 1.f}) {
      // Arches farther from the middle are lower: 12.2 at -8 but 14.65 at 1.
      float high = 15 - .35f * std::abs(along);
      // Goes out to 8.2 and back in to 1.6, so the two halves of an arch leave a gap at the top
      // instead of meeting.
      pieces.push_back(bent({{side * 3.4f, along, -1.5f, 1.3f},
                             {side * 8.2f, along, .35f * high, 1.2f},
                             {side * 7, along, .78f * high, 1},
                             {side * 1.6f, along, high, .6f}},
                            HORN));
    }
  return pieces;
}

// Two standards on tall poles.
std::vector<Piece> banners() {
  std::vector<Piece> pieces;
  for (float side : {-1.f, 1.f}) {
    float x = side * 7, top = side * 9;
    // The poles lean outwards, from 2.8 beside the middle at the foot to 9 at the top.
    pieces.push_back(bent({{x * .4f, -1, -2, .7f}, {top, -1, 19, .6f}}, HORN));
    // Turned by 180 degrees, the cloth hangs down from the bar, from z = 18 to 4.4. The bar is 3.8
    // wide to each side and so stands out a little past the cloth's 3.6.
    pieces.push_back(flat(PENNANT, {top, -.6f, 18}, 180, 0, 3.6f, 13.6f));
    pieces.push_back(round({top, .1f, 12.6f}, {1.8f, 1, 1.8f}, HORN));
    pieces.push_back(bent({{top - 3.8f, -.6f, 18, .7f}, {top + 3.8f, -.6f, 18, .7f}}, HORN));
  }
  return pieces;
}

// A comb of wax with honey in its cells.
std::vector<Piece> honeycomb() {
  constexpr float UP = 12, STEP = 6;
  std::vector<Piece> pieces;
  // Rows of two, three and two cells. The middle row has x at -6, 0 and 6 and the others at -3 and
  // 3, so each cell sits over a joint. The row distance of .86 steps is about half the root of 3,
  // as hexagons need.
  for (int row = -1; row <= 1; ++row)
    for (int i = 0; i < 3 - std::abs(row); ++i) {
      Vec3 at{STEP * (float(i) - .5f * float(2 - std::abs(row))), -2,
              UP + float(row) * STEP * .86f};
      // The cell's foot is half its length below the centre. The 3 keeps the sum positive: without
      // it the first cell of the lowest row would give -1, which turns into 255 as a uint8_t.
      pieces.push_back(shaded(flat(HEXAGON, at - Vec3{0, 0, 3.4f}, 0, 0, 3.1f, 6.8f),
                              uint8_t((i + row + 3) % 2)));
      pieces.push_back(round(at, {1.9f, 1.2f, 2}, MAIN));
    }
  return pieces;
}

// Branches that fork and fork again.
std::vector<Piece> coral() {
  std::vector<Piece> pieces;
  for (float a : {-76.f, -38.f, 0.f, 38.f, 76.f}) {
    // A place on the stem's own fan: so far out, and turned by some degrees from the stem's angle.
    // Small turns that change sign make the branches crooked.
    auto point = [&](float along, float turn, float r) {
      float b = degrees(a + turn);
      return Bend{along * std::sin(b), -1, along * std::cos(b), r};
    };
    pieces.push_back(bent({point(0, 0, 1.7f), point(8, 4, 1.3f), point(14.5f, -5, 1)}));
    // Both side branches start close to the stem's curve, at 7 and 9 out, so that they seem to
    // grow from it.
    pieces.push_back(bent({point(7, 3, 1.2f), point(10, 12, 1.1f), point(13, 13, 1)}));
    pieces.push_back(bent({point(9, 2, 1), point(11, -9, 1), point(12, -16, .9f)}));
    // The first two repeat the ends of the strokes above, and the third has the same place as its
    // end; move them together.
    for (Bend tip : {point(14.5f, -5, 1), point(13, 13, 1), point(12, -16, 1)})
      pieces.push_back(round({tip.x, tip.y, tip.z}, {1.1f, 1.1f, 1.1f}, HORN));
  }
  return pieces;
}

// The sails of a windmill.
std::vector<Piece> vanes() {
  constexpr float UP = 6;
  std::vector<Piece> pieces;
  for (float a : {45.f, 135.f, 225.f, 315.f}) {
    float s = std::sin(degrees(a)), c = std::cos(degrees(a));
    // The board covers the arm from 3 to 11 out and lies .4 behind it, so the arm shows in front.
    pieces.push_back(flat(BOARD, {3 * s, -2.4f, UP + 3 * c}, a, 0, 2.3f, 8));
    pieces.push_back(bent({{0, -2, UP, .7f}, {11 * s, -2, UP + 11 * c, .6f}}, SECOND));
  }
  pieces.push_back(round({0, -1.6f, UP}, {1.9f, 1.4f, 1.9f}, HORN));
  return pieces;
}

// Two watchtowers with golden roofs.
std::vector<Piece> towers() {
  std::vector<Piece> pieces;
  for (float x : {-7.f, 7.f}) {
    // Each storey is narrower than the one below and begins inside it: the first ends at 3.4, the
    // second starts at 2.6.
    pieces.push_back(rock(CUBE, {x, 0, 1}, 0, 0, {4.4f, 4, 2.4f}));
    pieces.push_back(rock(CUBE, {x, 0, 6}, 0, 0, {3.4f, 3.2f, 3.4f}));
    pieces.push_back(rock(CUBE, {x, 0, 11}, 0, 0, {2.8f, 2.6f, 3}));
    pieces.push_back(shaded(rock(CUBE, {x, 0, 8.6f}, 0, 0, {3.6f, 3.4f, .7f}, HORN)));
    pieces.push_back(rock(PEAK, {x, 0, 13.6f}, 0, 0, {4, 3.8f, 4}, HORN));
    // The window is in the rear wall, which lies at y = -3.2; the window reaches to -3.8 and so
    // stands out of it.
    pieces.push_back(round({x, -3, 5.4f}, {.7f, .8f, 1.4f}, INK));
  }
  return pieces;
}

// Three bows of colour from cloud to cloud.
std::vector<Piece> rainbow() {
  constexpr float LOW = -2;
  std::vector<Piece> pieces;
  auto bow = [&](float radius, uint8_t colour) {
    Piece arc = bent({}, colour);
    for (int i = 0; i <= 11; ++i) {
      // From -90 to 90 degrees in eleven steps, so an arc starts and ends at LOW, one radius to
      // either side.
      float a = PI * (float(i) / 11 - .5f);
      arc.knots.push_back({{radius * std::sin(a), -3, LOW + radius * std::cos(a)}, 1.4f});
    }
    pieces.push_back(arc);
  };
  // The radii are 2 apart and the strokes 2.8 thick, so no gap is left between the colours. The
  // clouds below, centred from 12.5 to 17.5, cover the feet of all three.
  bow(17, HORN), bow(15, NONE), bow(13, SECOND);
  for (float side : {-1.f, 1.f})
    for (Vec3 puff : {Vec3{12.5f, -3, LOW}, Vec3{17.5f, -3, LOW}, Vec3{15, -3, LOW + 1.6f}})
      pieces.push_back(round({side * puff.x, puff.y, puff.z}, {2.8f, 4, 2.2f}, WHITE));
  return pieces;
}

// A sickle of light to sit in.
std::vector<Piece> moon() {
  constexpr float RADIUS = 9.5f, UP = 5;
  Piece sickle = bent({});
  for (int i = -6; i <= 6; ++i) {
    // Zero is the bottom of the circle and the ends lie at 114 degrees to either side, so the
    // sickle opens upwards. There the cosine is close to 0 and the stroke .7 thick, against 4 at
    // the bottom.
    float a = degrees(19 * float(i)), thick = std::cos(a * .78f);
    sickle.knots.push_back(
        {{RADIUS * std::sin(a), -3, UP - RADIUS * std::cos(a)}, .6f + 3.4f * thick});
  }
  return {sickle};
}

}  // namespace

// Each row has a name, the way it sits on the back and its pieces. Rows with `fits` are written on
// a much smaller scale than the others, with most sizes near 1 or below, so pieces can't be moved
// between the two sorts unchanged. Stacked pieces overlap a little: the lowest block of the temple
// ends at 1.4, the ledge on it covers 1.24 to 1.48 and the next block starts at 1.26. The named
// fields must keep the order in which BackWay declares them, as C++ asks.
const std::vector<PartKind<BackWay>> BACK_KINDS = {
    {"spikes", {.count = 4}, {flat(SPIKE, {0, 0, -.6f}, 0, 10, 1.7f, 4.6f, NONE, 90)}},
    {"plates", {.count = 4}, {flat(PLATE, {0, 0, -.6f}, 0, 4, 2.3f, 5.6f, NONE, 90)}},
    {"crystals",
     {.count = 3},
     {rock(SHARD, {-1.2f, 0, 1}, -20, 8, {1.5f, 1.5f, 3.2f}),
      rock(SHARD, {1, -.8f, 1.2f}, 14, 8, {1.6f, 1.6f, 4.2f})}},
    {"quills",
     {.count = 4},
     {flat(SPIKE, {-2.8f, 0, -.9f}, -38, 36, 1.1f, 5), flat(SPIKE, {0, 0, -.4f}, 0, 36, 1.1f, 5.6f),
      flat(SPIKE, {2.8f, 0, -.9f}, 38, 36, 1.1f, 5)}},
    {"leaves",
     {.count = 3},
     {flat(LEAF, {-1, 0, -.3f}, -34, 30, 1.7f, 5.4f),
      flat(LEAF, {1, -.6f, -.3f}, 34, 30, 1.7f, 5.4f)}},
    {"flames", {.count = 4}, {burning({0, 0, -.8f}, 0, 14, 2.3f, 6.4f)}},
    {"shrooms",
     {.count = 2},
     {bent({{.8f, 0, -.5f, 1}, {.8f, 0, 2, 1}}, HORN), round({.8f, 0, 2.8f}, {2.3f, 2.2f, 1.5f}),
      bent({{-2, -1, -.8f, .8f}, {-2.2f, -1, .6f, .8f}}, HORN),
      round({-2.2f, -1, 1.2f}, {1.6f, 1.5f, 1.1f})}},
    {"blooms",
     {.count = 3},
     {round({-1.4f, 0, .4f}, {2, 1.9f, 1.6f}), round({-1.4f, .6f, 1.6f}, {.9f, .8f, .8f}, HORN),
      round({1.6f, -1.2f, .3f}, {1.8f, 1.7f, 1.4f}),
      round({1.6f, -.6f, 1.4f}, {.8f, .8f, .7f}, HORN)}},
    {"moss",
     {.fits = true},
     {round({0, -.05f, .34f}, {1.06f, .86f, .74f}), round({.55f, .3f, .5f}, {.42f, .3f, .42f}),
      round({-.5f, -.45f, .62f}, {.46f, .34f, .46f})}},
    {"humps", {.count = 2, .colour = MAIN}, {round({0, 0, .4f}, {2.9f, 2.7f, 3.4f})}},
    {"cloud",
     {.count = 3},
     {round({-1.6f, 0, .6f}, {2.5f, 2.3f, 2.1f}), round({1.6f, -.8f, .8f}, {2.6f, 2.4f, 2.3f})}},
    {"sail", {.fits = true}, {flat(SAIL, {0, 0, .6f}, 0, 6, 1, 1.7f, NONE, 90)}},
    {"shell",
     {.fits = true},
     {round({0, -.08f, -.12f}, {1.26f, 1.1f, .34f}, HORN),
      round({0, -.08f, .22f}, {1.16f, 1.0f, 1.14f}),
      shaded(round({0, .1f, 1.08f}, {.40f, .30f, .34f})),
      shaded(round({0, -.72f, .86f}, {.36f, .26f, .34f})),
      shaded(round({.78f, -.1f, .66f}, {.30f, .34f, .36f})),
      shaded(round({-.78f, -.1f, .66f}, {.30f, .34f, .36f}))}},
    {"spikeshell",
     {.fits = true},
     {round({0, -.08f, .22f}, {1.16f, 1.0f, 1.06f}),
      flat(SPIKE, {0, .4f, 1.1f}, 0, -6, .24f, .8f, HORN, 90),
      flat(SPIKE, {0, -.2f, 1.2f}, 0, 12, .26f, .9f, HORN, 90),
      flat(SPIKE, {0, -.75f, .9f}, 0, 36, .24f, .8f, HORN, 90),
      flat(SPIKE, {.75f, 0, .85f}, 38, 8, .22f, .7f, HORN),
      flat(SPIKE, {-.75f, 0, .85f}, -38, 8, .22f, .7f, HORN)}},
    {"pack",
     {.fits = true},
     {rock(CUBE, {0, -.2f, 1.05f}, 0, 0, {.8f, .62f, .72f}),
      round({0, -.2f, 1.72f}, {.72f, .5f, .22f}, HORN)}},
    {"temple",
     {.fits = true, .hides = true},
     {rock(CUBE, {0, -.1f, .9f}, 0, 0, {1.16f, .96f, .5f}),
      shaded(rock(CUBE, {0, -.1f, 1.36f}, 0, 0, {.92f, .78f, .12f}), 2),
      rock(CUBE, {0, -.1f, 1.66f}, 0, 0, {.84f, .7f, .4f}),
      shaded(rock(CUBE, {0, -.1f, 2.04f}, 0, 0, {.58f, .5f, .12f}), 2),
      rock(CUBE, {0, -.1f, 2.34f}, 0, 0, {.5f, .42f, .4f}),
      round({0, -.1f, 2.68f}, {.54f, .42f, .14f}, GRASS),
      round({.84f, .1f, 1.3f}, {.26f, .4f, .14f}, GRASS),
      round({-.62f, -.3f, 2.0f}, {.24f, .3f, .14f}, GRASS)}},
    {"tent", {.stands = true}, tent()},
    {"sun", {.open = true, .shines = true}, sun()},
    {"moon", {.stands = true, .open = true}, moon()},
    {"cogwheel", {.open = true}, cogwheel()},
    {"galleon", {.stands = true}, rigging()},
    {"hourglass", {.stands = true}, hourglass()},
    {"gate", {.stands = true, .open = true}, gate()},
    {"chimneys", {.stands = true}, chimneys()},
    {"glacier", {.stands = true, .open = true}, glacier()},
    {"snowflake", {.stands = true, .open = true}, snowflake()},
    {"lotus", {.stands = true}, lotus()},
    {"nest", {.stands = true}, nest()},
    {"cards", {.stands = true, .open = true}, cards()},
    {"tornado", {.stands = true}, tornado()},
    {"ribs", {.stands = true}, ribs()},
    {"banners", {.stands = true, .open = true}, banners()},
    {"honeycomb", {.stands = true, .open = true}, honeycomb()},
    {"vanes", {.stands = true, .open = true}, vanes()},
    {"towers", {.stands = true}, towers()},
    {"rainbow", {.stands = true, .open = true, .shines = true}, rainbow()},
    {"spring",
     {.fits = true, .hides = true},
     {rock(BOULDER, {0, -.1f, .7f}, 0, 0, {1.6f, 1.4f, .9f}, HORN),
      round({0, -.1f, 1.42f}, {1.3f, 1.14f, .26f}),
      rock(BOULDER, {0, -.3f, 1.7f}, 0, 0, {.7f, .62f, .6f}, HORN),
      round({0, -.3f, 2.16f}, {.56f, .5f, .18f}),
      bent({{.3f, 0, 2.1f, .2f}, {.4f, .3f, 1.7f, .2f}, {.4f, .4f, 1.3f, .2f}}),
      bent({{.7f, .6f, 1.4f, .24f}, {.9f, .9f, .8f, .24f}, {.9f, .95f, .1f, .2f}}),
      bent({{-.7f, -.7f, 1.4f, .24f}, {-.9f, -1, .8f, .24f}, {-.9f, -1.05f, .1f, .2f}}),
      round({-.7f, .3f, 2.2f}, {.4f, .34f, .3f}, WHITE),
      round({.6f, -.2f, 2.7f}, {.5f, .4f, .36f}, WHITE),
      round({-.3f, -.4f, 3.3f}, {.56f, .46f, .4f}, WHITE),
      round({.5f, .2f, 3.9f}, {.4f, .34f, .3f}, WHITE),
      round({-.1f, .1f, 4.5f}, {.26f, .24f, .2f}, WHITE)}},
    {"coral", {.stands = true, .open = true}, coral()},
    {"volcano",
     {.fits = true, .hides = true},
     {rock(PEAK, {0, -.1f, .95f}, 0, 0, {1.3f, 1.15f, 1.5f}, HORN),
      burning({0, -.1f, 1.75f}, 0, 0, .62f, 1.3f),
      bent({{.1f, .2f, 1.9f, .16f}, {.3f, .62f, 1.3f, .14f}, {.2f, .84f, .8f, .12f}}),
      bent({{-.2f, .2f, 1.9f, .16f}, {-.6f, .4f, 1.2f, .13f}})}},
    {"isle",
     {.fits = true, .hides = true},
     {round({0, 0, .78f}, {1.1f, .86f, .46f}, EARTH),
      round({0, 0, 1.05f}, {1.06f, .82f, .42f}, GRASS),
      bent({{.1f, .1f, 1.2f, .17f}, {.1f, .1f, 2.0f, .14f}}, EARTH),
      round({.1f, .1f, 2.55f}, {.62f, .46f, .72f}), round({.1f, .1f, 3.15f}, {.4f, .3f, .46f}),
      round({-.6f, -.3f, 1.55f}, {.34f, .26f, .34f})}},
    {"peak",
     {.fits = true, .hides = true},
     {snowy(rock(PEAK, {0, -.2f, 1.0f}, 0, 0, {1.15f, 1.0f, 1.7f}), .18f),
      snowy(rock(PEAK, {.85f, .15f, .6f}, 5, 0, {.8f, .75f, 1.1f}), .3f),
      snowy(rock(PEAK, {-.85f, .1f, .7f}, -5, 0, {.8f, .75f, 1.25f}), .25f)}},
};
