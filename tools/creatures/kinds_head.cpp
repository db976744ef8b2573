/*
 * Fills the constant tables of ears, horns and crests, in the same shape throughout: a name, a
 * record of placement settings and the pieces to build. Most entries are literal lists. Two crests
 * have too many related points for that, so builder functions work them out from circles; they
 * stand ahead of the crest table because its initialiser calls them. Each call makes its own list
 * and keeps nothing behind. In these coordinates +y is forwards and z is up, so a piece meant to
 * show on the face side needs the larger y.
 */
#include "creatures/pieces.h"

// The round and big ears are two overlapping rounds, and the inner one must reach further forward
// to be seen. For the round ear the outer surface ends at y 1.3 and the inner at .9 + .8 = 1.7.
// Thickening the outer round without moving the inner one would swallow the lining.
const std::vector<PartKind<EarWay>> EAR_KINDS = {
    {"cat", {.place = 38}, {lined(flat(TRIANGLE, {}, 12, 4, 2.5f, 5.5f), SECOND, .5f)}},
    {"tall", {.place = 32}, {lined(flat(TRIANGLE, {}, 10, 6, 2.4f, 8.5f), SECOND, .55f)}},
    {"round",
     {.place = 46, .broad = true},
     {round({.4f, 0, 1.5f}, {2.4f, 1.3f, 2.4f}),
      round({.4f, .9f, 1.3f}, {1.2f, .8f, 1.2f}, SECOND)}},
    {"big",
     {.place = 58, .broad = true},
     {round({1.6f, -1, 1.4f}, {4, 1.2f, 4.2f}), round({1.5f, 0, 1.2f}, {2.5f, .8f, 2.7f}, SECOND)}},
    {"long", {.place = 24}, {lined(flat(LONG_LEAF, {}, 9, 8, 1.9f, 10.5f), SECOND, .55f)}},
    {"leaf", {.place = 48}, {lined(flat(LEAF, {}, 46, 8, 2.1f, 7), SECOND, .45f)}},
    {"side", {.place = 58}, {lined(flat(LEAF, {0, 0, .3f}, 78, 10, 1.8f, 5.5f), SECOND, .5f)}},
    {"fin", {.place = 66}, {flat(WEB, {}, 68, 14, 2.8f, 6)}},
    {"bat", {.place = 40}, {lined(flat(BAT_EAR, {}, 20, 4, 3.2f, 8), SECOND, .55f)}},
    {"tuft",
     {.place = 42},
     {flat(SPIKE, {}, 28, 6, 1.5f, 5), flat(SPIKE, {1, 0, -1}, 58, 8, 1.3f, 3.6f)}},
    {"flop", {.place = 62}, {flat(LONG_LEAF, {.4f, 0, .6f}, 158, 0, 2.2f, 7.5f)}},
};

// A piece here names a colour only where it departs from its entry's: boughs are ACCENT with a
// HORN branch, and the lure is ACCENT on a MAIN stem. Knots of a bent horn run from root to tip,
// and their last number is the thickness, which is why it shrinks along most horns. Settings must
// be named in the order HornWay declares them, so place comes before count, and count before
// colour.
const std::vector<PartKind<HornWay>> HORN_KINDS = {
    {"nub",
     {.place = 34, .count = 2, .colour = HORN},
     {bent({{0, 0, -.5f, 1.3f}, {.4f, 0, 2.4f, .75f}})}},
    {"bull",
     {.place = 58, .count = 2, .colour = HORN},
     {bent(
         {{-.5f, 0, 0, 1.6f}, {2.6f, 0, .2f, 1.5f}, {4.6f, 0, 2.2f, 1.1f}, {4.6f, .3f, 5, .6f}})}},
    {"ram",
     {.place = 48, .count = 2, .colour = HORN},
     {bent({{0, 0, 0, 1.7f},
            {1.6f, -1, 1.6f, 1.8f},
            {4, -1.2f, .8f, 1.7f},
            {4.8f, -.2f, -2, 1.5f},
            {3, 1, -3.8f, 1.1f},
            {1.6f, 1.6f, -2.4f, .7f}})}},
    {"coil",
     {.place = 62, .count = 2, .colour = HORN},
     {bent({{-.6f, 0, 0, 2.4f},
            {2.6f, -1, 4, 2.5f},
            {7, -1.4f, 4.6f, 2.4f},
            {10, -.6f, 1, 2.2f},
            {8.6f, .6f, -3.4f, 1.9f},
            {5, 1.4f, -3.2f, 1.5f},
            {5.2f, 2, -.4f, .9f}})}},
    {"antler",
     {.place = 30, .count = 2, .colour = HORN},
     {bent(
          {{0, 0, -.5f, .95f}, {1.5f, -.6f, 3, .85f}, {2, -.8f, 6, .8f}, {3.6f, -.6f, 9.4f, .65f}}),
      bent({{1.5f, -.5f, 3, .8f}, {3.8f, .6f, 4.6f, .65f}}),
      bent({{2, -.8f, 6, .75f}, {.6f, -.4f, 8.6f, .65f}})}},
    {"lanterns",
     {.place = 30, .count = 2, .colour = HORN},
     {bent({{0, 0, -.5f, 1},
            {1.8f, -.6f, 3.4f, .9f},
            {4.6f, -.4f, 5.6f, .8f},
            {5.6f, 0, 8.6f, .7f}}),
      bent({{1.8f, -.5f, 3.2f, .8f}, {1.4f, .2f, 7.4f, .7f}}), glowing({5.8f, .2f, 9.6f}, 1.9f),
      glowing({1.4f, .4f, 8.4f}, 1.7f), glowing({4.4f, .2f, 3.8f}, 1.4f)}},
    {"boughs",
     {.place = 30, .count = 2, .colour = ACCENT},
     {bent({{0, 0, -.5f, 1.1f}, {1.8f, -.6f, 3.4f, 1}, {4, -.6f, 6.6f, .9f}}, HORN),
      round({4.6f, -.6f, 7.8f}, {2.7f, 2.3f, 2.2f}), round({1.6f, -.4f, 6.4f}, {2, 1.8f, 1.7f}),
      round({5.8f, 0, 5}, {1.6f, 1.4f, 1.4f})}},
    {"moon", {.colour = HORN}, {flat(CRESCENT, {0, 0, -.4f}, 0, 0, 5.4f, 7.6f)}},
    {"crown",
     {.colour = HORN},
     {flat(SPIKE, {-2.8f, 0, 0}, -16, 0, 1.1f, 3.6f), flat(SPIKE, {0, 0, .6f}, 0, 0, 1.2f, 5.2f),
      flat(SPIKE, {2.8f, 0, 0}, 16, 0, 1.1f, 3.6f)}},
    {"twig",
     {.place = 28, .count = 2, .colour = HORN},
     {bent({{0, 0, -.5f, .85f}, {.8f, 0, 3, .75f}, {.4f, 0, 6.4f, .6f}}),
      bent({{.8f, 0, 2.8f, .7f}, {2.8f, 0, 4.8f, .6f}})}},
    {"back",
     {.place = 34, .count = 2, .colour = HORN},
     {bent({{0, 0, -.4f, 1.5f}, {.8f, -1.4f, 2.8f, 1.3f}, {1.8f, -4.4f, 5, .6f}})}},
    {"up",
     {.place = 30, .count = 2, .colour = HORN},
     {bent({{0, 0, -.5f, 1.3f}, {.6f, 0, 3.6f, 1.1f}, {.4f, .5f, 7.4f, .6f}})}},
    {"uni",
     {.colour = HORN},
     {bent({{0, 0, -.5f, 1.4f}, {0, .6f, 4, 1.05f}, {0, 1.4f, 8.6f, .55f}})}},
    {"nose",
     {.colour = HORN, .snout = true},
     {bent({{0, -.4f, 0, 2}, {0, .5f, 2.4f, 1.5f}, {0, .2f, 5.8f, .6f}})}},
    {"jaws",
     {.count = 2, .colour = HORN, .snout = true},
     {bent({{0, -.8f, 0, 1.2f}, {1.5f, 1, .2f, 1.15f}, {1.7f, 2, 2, .95f}, {1.2f, 2.2f, 4, .6f}})}},
    {"crystal",
     {.colour = HORN},
     {rock(SHARD, {-2.4f, 0, 1}, -22, 0, {1.5f, 1.5f, 3}),
      rock(SHARD, {0, -.4f, 2}, 0, 0, {1.9f, 1.9f, 4.4f}),
      rock(SHARD, {2.4f, 0, 1}, 22, 0, {1.5f, 1.5f, 3})}},
    {"comb",
     {.colour = ACCENT},
     {round({0, 2.6f, 0}, {1.1f, 1.5f, 1.7f}), round({0, .6f, .8f}, {1.1f, 1.6f, 2.2f}),
      round({0, -1.6f, .3f}, {1.1f, 1.6f, 1.9f})}},
    {"feeler",
     {.place = 24, .count = 2, .colour = ACCENT},
     {thread({0, 0, 0}, {2.4f, 1, 5}), round({2.6f, 1, 5.6f}, {1.3f, 1.3f, 1.3f})}},
    {"stalk",
     {.place = 30, .count = 2, .colour = MAIN},
     {bent({{0, 0, -.6f, 1.1f}, {.6f, 0, 3, 1}}), eyeball({.8f, .4f, 4.4f}, 2.2f)}},
    {"lure",
     {.colour = ACCENT},
     {bent({{0, 0, -.4f, .8f}, {0, 1, 3.6f, .7f}, {0, 4, 4.6f, .6f}}, MAIN),
      round({0, 5, 3.4f}, {1.5f, 1.5f, 1.5f})}},
};

namespace {

// Drums on a bow that spans the whole head.
std::vector<Piece> drums() {
  // The drums sit on a circle of this radius, whose centre is 1 below and 2.5 behind the part's
  // origin.
  constexpr float RADIUS = 11, UP = -1, BACK = -2.5f;
  std::vector<Piece> pieces;
  // Begins without knots; the loop adds one at the centre of every drum, so the bow follows the
  // drums if the circle changes.
  Piece bow = bent({}, HORN);
  for (int i = 0; i < 5; ++i) {
    // Gives -96, -48, 0, 48 and 96 degrees from straight up. The outer two pass the horizontal and
    // hang just below the circle's centre, at z -2.15, while the middle drum is at z 10.
    float a = degrees(-96 + 48 * float(i));
    Vec3 at{RADIUS * std::sin(a), BACK, UP + RADIUS * std::cos(a)};
    bow.knots.push_back({at, .8f});
    pieces.push_back(round(at, {3.9f, 1.6f, 3.9f}, HORN));
    // Each drum has a skin and a zigzag both in front and behind, so one drum adds five pieces and
    // the whole crest has 26 with the bow.
    for (float face : {-1.f, 1.f}) {
      // The skin is narrower than the drum's body but sticks out of it: .8 + 1.3 = 2.1 from the
      // middle, against 1.6 for the body.
      pieces.push_back(round(at + Vec3{0, .8f * face, 0}, {2.9f, 1.3f, 2.9f}));
      Piece zigzag = bent({}, MAIN);
      // Four corners, 1.8 apart in x and alternating in height, make the zigzag. At 2 from the
      // drum's middle and .6 thick, it stands proud of the skin, which ends at 2.1.
      for (Vec2 corner : {Vec2{-2.7f, -1.1f}, Vec2{-.9f, 1.1f}, Vec2{.9f, -1.1f}, Vec2{2.7f, 1.1f}})
        zigzag.knots.push_back({at + Vec3{corner.x, 2 * face, corner.y}, .6f});
      pieces.push_back(zigzag);
    }
  }
  // Added after the loop because push_back stores a copy, which would miss knots added later.
  pieces.push_back(bow);
  return pieces;
}

// Hoops that circle the head crosswise, low in front of the face; a world on each.
std::vector<Piece> orbits() {
  // LOWER is the drop in z for each unit forwards. It only shifts height and leaves x and y alone,
  // so the front of a hoop, at y 12, is at z -10.04 and the back is near 0.
  constexpr float RADIUS = 12, UP = -5, LOWER = .42f;
  std::vector<Piece> pieces;
  for (float tilt : {-30.f, 30.f}) {
    float s = std::sin(degrees(tilt)), c = std::cos(degrees(tilt));
    // Gives the point of this hoop at angle a, in radians, with 0 at the front and positive angles
    // towards +x. The tilt lowers one side and raises the other: at a quarter turn, a tilt of 30
    // gives z -11 and a tilt of -30 gives z 1.
    auto on = [&](float a) {
      float x = RADIUS * std::sin(a), y = RADIUS * std::cos(a);
      return Vec3{x * c, y, UP - x * s - LOWER * y};
    };
    Piece hoop = bent({});
    // Fifteen knots make fourteen segments. The last one, at a full turn, falls back on the first
    // and closes the hoop, so the <= matters.
    for (int i = 0; i <= 14; ++i) hoop.knots.push_back({on(TAU * float(i) / 14), .75f});
    pieces.push_back(hoop);
    // An angle of 1.5 is just short of a quarter turn, and its sign is chosen against the tilt.
    // Each world thus rides the raised side of its hoop, near z .6, one to the left and one to the
    // right.
    pieces.push_back(round(on(tilt > 0 ? -1.5f : 1.5f), {2.4f, 2.4f, 2.4f}, HORN));
  }
  return pieces;
}

}  // namespace

// Only the flower and the mane change a setting; the other crests keep the defaults of CrestWay.
// The flower's five petals lie about 2.6 from a middle at z 3.2, and the HORN round there is moved
// forwards to y 1.4 so that the petals don't hide it. Moving a petal means checking its distance
// from that middle.
const std::vector<PartKind<CrestWay>> CREST_KINDS = {
    {"sprout",
     {},
     {bent({{0, 0, -.5f, .7f}, {0, 0, 1.6f, .7f}}), flat(LEAF, {0, 0, 1}, -52, 0, 1.5f, 4.2f),
      flat(LEAF, {0, 0, 1}, 52, 0, 1.5f, 4.2f)}},
    {"leaf", {}, {lined(flat(LEAF, {0, 0, -.3f}, 12, 12, 2.6f, 8), NONE, 0)}},
    {"leaves",
     {},
     {flat(LEAF, {-.6f, 0, -.3f}, -40, 4, 1.8f, 6.4f),
      flat(LEAF, {.6f, 0, -.3f}, 40, 4, 1.8f, 6.4f), flat(LEAF, {0, .4f, -.3f}, 0, 4, 2, 8)}},
    {"flame", {}, {burning({0, 0, -.8f}, 0, 8, 3.2f, 8)}},
    {"tuft",
     {},
     {flat(SPIKE, {-1, 0, -.6f}, -26, 0, 1.3f, 4), flat(SPIKE, {1, 0, -.6f}, 30, 0, 1.3f, 4),
      flat(SPIKE, {0, .5f, -.6f}, 4, -14, 1.5f, 5)}},
    {"bolt", {}, {flat(BOLT, {0, 0, -.4f}, 8, 0, 2.8f, 8)}},
    {"cap",
     {},
     {round({0, -.6f, 1.4f}, {6.4f, 4.8f, 2.9f}), round({2.8f, 2.6f, 2.8f}, {1.2f, 1, .8f}, HORN),
      round({-2.8f, 1.6f, 3.4f}, {1.3f, 1.1f, .8f}, HORN),
      round({.8f, -3, 3.6f}, {1.3f, 1.1f, .8f}, HORN)}},
    {"bloom",
     {},
     {flat(PETAL, {-1.2f, -.3f, -.4f}, -34, 0, 1.9f, 5),
      flat(PETAL, {1.2f, -.3f, -.4f}, 34, 0, 1.9f, 5),
      flat(PETAL, {0, .4f, -.4f}, 0, 0, 2.1f, 5.4f)}},
    {"flower",
     {.open = true},
     {round({0, 0, 5.8f}, {1.9f, 1, 1.8f}), round({2.6f, 0, 3.8f}, {1.8f, 1, 1.8f}),
      round({-2.6f, 0, 3.8f}, {1.8f, 1, 1.8f}), round({1.7f, 0, 1.2f}, {1.8f, 1, 1.7f}),
      round({-1.7f, 0, 1.2f}, {1.8f, 1, 1.7f}), round({0, 1.4f, 3.2f}, {1.5f, 1, 1.5f}, HORN)}},
    {"gem", {}, {rock(GEM, {0, .6f, 1.2f}, 0, 0, {2, 1.8f, 2.9f})}},
    {"crown",
     {},
     {flat(CROWN_SHAPE, {0, .8f, -.4f}, 0, 0, 3.6f, 4.4f),
      round({0, 1.6f, 1}, {.9f, .8f, .9f}, HORN)}},
    {"mohawk",
     {},
     {flat(SPIKE, {0, 2.8f, -.8f}, 0, -24, 1.5f, 3.6f, NONE, 90),
      flat(SPIKE, {0, .8f, -.2f}, 0, -4, 1.6f, 4.8f, NONE, 90),
      flat(SPIKE, {0, -1.6f, -.4f}, 0, 22, 1.6f, 4.8f, NONE, 90),
      flat(SPIKE, {0, -3.8f, -1.6f}, 0, 52, 1.6f, 4.4f, NONE, 90)}},
    {"plume",
     {},
     {flat(FEATHER, {-.3f, 0, -.4f}, -14, 20, 1.5f, 7),
      flat(FEATHER, {.5f, -.5f, -.4f}, 12, 40, 1.6f, 8.4f)}},
    {"drop", {}, {round({0, 0, 1}, {2.1f, 2.1f, 2}), flat(SPIKE, {0, 0, 1.8f}, 10, 0, 1.3f, 3.4f)}},
    {"fin", {}, {flat(SAIL, {0, -.6f, -.8f}, 0, 14, 4.4f, 5.6f, NONE, 90)}},
    {"halo", {}, {ring(4.2f, 5, .8f)}},
    {"cloud",
     {},
     {round({-2.6f, 0, .5f}, {2.2f, 2, 1.8f}), round({2.6f, 0, .6f}, {2.4f, 2, 2}),
      round({0, .4f, 1.4f}, {2.9f, 2.3f, 2.5f})}},
    {"candle",
     {},
     {bent({{0, 0, -.6f, 1.5f}, {0, 0, 3, 1.5f}}, HORN),
      burning({0, .4f, 3.4f}, 0, 0, 1.8f, 4.8f)}},
    {"stone", {}, {rock(BOULDER, {0, 0, 1.1f}, 0, 0, {3, 2.8f, 2.3f})}},
    {"nest",
     {},
     {round({0, 0, .5f}, {4.8f, 4.4f, 1.9f}, EARTH), round({-1.5f, 1, 2.1f}, {1.4f, 1.3f, 1.6f}),
      round({1.6f, .8f, 2.1f}, {1.4f, 1.3f, 1.6f}), round({0, -1, 2.4f}, {1.4f, 1.3f, 1.6f})}},
    {"fungi",
     {},
     {bent({{0, 0, -1, 1.7f}, {.4f, 0, 9, 1.3f}}, HORN), round({.4f, 0, 10}, {5, 4.6f, 2.6f}),
      glowing({-1.6f, 3.4f, 10.6f}, 1), glowing({2.6f, 2.6f, 11}, .9f),
      bent({{-3, 0, -1, 1.4f}, {-7, 0, 4.4f, 1.1f}}, HORN),
      round({-7.4f, 0, 5.4f}, {3.6f, 3.4f, 2}), glowing({-7.6f, 2.6f, 6}, .9f),
      bent({{3, -1, -1, 1.4f}, {7, -1, 2.6f, 1.1f}}, HORN),
      round({7.4f, -1, 3.6f}, {3.2f, 3, 1.8f}), glowing({7.4f, 1.4f, 4.2f}, .9f)}},
    {"drums", {}, drums()},
    {"orbits", {}, orbits()},
    {"mane", {.behind = true}, around(11, PETAL, 5.4f, -5.2f, 1.9f, 3.8f, NONE)},
};
