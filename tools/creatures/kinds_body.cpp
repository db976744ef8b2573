/*
 * Fills three constant tables with the tails, collars and wings that a creature can wear. An entry
 * joins a name, a small record of placement settings and the list of pieces that form the part.
 * Simple parts are written out as literals, while the larger fans, the scythe and the eyespotted
 * wings come from builder functions in the unnamed namespace. Those builders take no arguments,
 * share no state and run once, while the tables are initialised. That step has no fixed order
 * against other source files, so start-up code elsewhere must not count on full tables.
 */
#include "creatures/pieces.h"

namespace {

// Every other feather lies deeper, and each ends in an eye.
std::vector<Piece> eye_fan() {
  std::vector<Piece> fan;
  int turn = 0;
  // Mirrored angles stand next to each other, so turn / 2 numbers the pairs and both sides get the
  // same treatment. The middle feather comes last, on its own.
  for (float a : {-78.f, 78.f, -52.f, 52.f, -26.f, 26.f, 0.f}) {
    // Angles are measured from straight up: 0 points along +z and positive values lean towards +x.
    float s = std::sin(degrees(a)), c = std::cos(degrees(a));
    // Halving turn before taking the remainder gives 0, 0, 1, 1, 0, 0, 1 over the seven feathers.
    // Plain turn % 2 would instead split each mirrored pair.
    fan.push_back(shaded(flat(FEATHER, {0, -1, 0}, a, 6, 2, 11), uint8_t(turn++ / 2 % 2)));
    // The eye must follow the feather's angle and length by hand: 9 out along a feather of 11
    // leaves it 2 short of the tip. For 26 degrees that is x 3.9, z 8.1.
    fan.push_back(round({9 * s, -1.4f, 9 * c}, {1.3f, .8f, 1.3f}, HORN));
  }
  return fan;
}

// Tall rays in three colours, brightest at their tips.
std::vector<Piece> aurora() {
  std::vector<Piece> fan;
  int turn = 0;
  for (float a : {-80.f, 80.f, -60.f, 60.f, -40.f, 40.f, -20.f, 20.f, 0.f}) {
    // Pairs alternate in length: the rays at 80, 40 and 0 degrees get 17, those at 60 and 20 get
    // 14.5.
    float s = std::sin(degrees(a)), c = std::cos(degrees(a)), length = turn % 4 < 2 ? 17.f : 14.5f;
    // The same test as for the length, so long rays keep NONE and short ones take SECOND. Change
    // both together.
    uint8_t colour = turn % 4 < 2 ? NONE : SECOND;
    fan.push_back(flat(LONG_LEAF, {0, -1, 0}, a, 6, 2.5f, length, colour));
    // Measured back from this ray's own length, so the bright spot stays 2 short of the tip: 15
    // out on a long ray, 12.5 on a short one.
    fan.push_back(round({(length - 2) * s, -1.2f, (length - 2) * c}, {1.5f, .8f, 1.5f}, HORN));
    // Stepped only after length and colour have both read it. Stepping first would make the ray at
    // -80 long and its partner at 80 short.
    ++turn;
  }
  return fan;
}

// A sickle held over the head: the handle, the blade and its edge.
std::vector<Piece> scythe() {
  constexpr float RAISED = 52;  // degrees: wings spread more than that
  // Lets the scythe be drawn upright and then turned by RAISED about the y axis, from +z towards
  // -x. Depth and thickness pass through unchanged. The blade's first knot (6, 0, 8.6) lands near
  // (-3.1, 0, 10).
  auto at = [](float x, float y, float z, float r) {
    float s = std::sin(degrees(RAISED)), c = std::cos(degrees(RAISED));
    return Bend{x * c - z * s, y, x * s + z * c, r};
  };
  // The knots run from the handle outwards; the thickness swells from 1.4 to 2.8 and falls to .5
  // at the point.
  Piece blade = bent({at(6, 0, 8.6f, 1.4f), at(10, 0, 12.6f, 2.8f), at(8.6f, 0, 18, 2.7f),
                      at(3, 0, 20.6f, 1.7f), at(-3, 0, 19.6f, .5f)});
  // Must be set before the return below, which copies the blade into the list.
  blade.matter = METAL;
  // Goes through the same turn as the handle and blade, so it still covers the spot where they
  // meet. Only its position is read; the size is given to round.
  Bend joint = at(6, .4f, 9, 2);
  return {blade, bent({at(0, 0, 0, 1.1f), at(4, .2f, 4, 1), at(6.4f, .2f, 10, 1.1f)}, HORN),
          round({joint.x, joint.y, joint.z}, {2, 1.6f, 2}, HORN)};
}

// Wide wings with eyespots.
std::vector<Piece> night() {
  std::vector<Piece> pieces = {
      flat(BAT_WING, {}, 6, 0, 9.4f, 16), flat(BAT_WING, {1, -.4f, 0}, 66, 0, 6, 12),
      bent(
          {{-.6f, .2f, 0, 1.1f}, {-4.6f, .2f, 6.6f, 1}, {-2.6f, .2f, 12, .9f}, {.6f, .2f, 16, .6f}},
          MAIN)};
  // Adds one eyespot, centred at height z, to the list it captures by reference. Both faces of the
  // wing get a copy, at +y and -y, so the spot shows from front and back.
  auto eye = [&](float x, float z, float r) {
    for (float side : {-1.f, 1.f}) {
      // Starts r below the centre and is 2 * r long, which centres it: for z 10.6 and r 2.7 it
      // runs from 7.9 to 13.3.
      pieces.push_back(flat(HEXAGON, {x, .8f * side, z - r}, 0, 0, r, 2 * r, HORN));
      // Lies further out than the hexagon, 1.2 against .8, so that the pupil is not buried in it.
      // It is centred the same way, .6 * r to each side.
      pieces.push_back(flat(BOARD, {x, 1.2f * side, z - .6f * r}, 0, 0, .36f * r, 1.2f * r, INK));
    }
  };
  eye(.4f, 10.6f, 2.7f), eye(5, 5.6f, 2.3f);
  return pieces;
}

}  // namespace

// Tails grow backwards (-y) and up.
const std::vector<PartKind<TailWay>> TAIL_KINDS = {
    {"bush",
     {},
     {bent(
          {{0, 0, 0, 1.3f}, {0, -2.6f, 1.2f, 2.3f}, {0, -4.2f, 4.4f, 3.1f}, {0, -4.2f, 7.4f, 2.7f}},
          MAIN),
      bent({{0, -4.2f, 7, 2.7f}, {0, -3.6f, 9.4f, 2}, {0, -2.8f, 11, .8f}})}},
    {"plumed",
     {},
     {bent({{0, 0, 0, 1.4f}, {0, -2.6f, 1, 2}, {0, -4.4f, -2, 2.3f}, {0, -4.6f, -5.4f, 1.1f}})}},
    {"thin",
     {},
     {bent({{0, 0, 0, 1}, {0, -3, .6f, 1}, {0, -5, 3.4f, .95f}, {0, -4.4f, 7, .9f}}, MAIN),
      bent({{0, -4.6f, 6, 1}, {0, -3.8f, 8, .9f}})}},
    {"lion",
     {},
     {bent({{0, 0, 0, 1}, {0, -3, 0, .9f}, {0, -5.4f, 2.4f, .9f}, {0, -6, 5, .8f}}, MAIN),
      round({0, -6, 6.6f}, {1.9f, 1.9f, 2.3f})}},
    {"long",
     {},
     {bent({{0, .6f, -.4f, 2.9f}, {0, -3, -.8f, 2.3f}, {0, -6.6f, .2f, 1.6f}, {0, -9, 2.4f, 1.1f}},
           MAIN),
      bent({{0, -8.4f, 1.8f, 1.2f}, {0, -10, 4, .6f}})}},
    {"ringed",
     {},
     {bent({{0, 0, 0, 1.5f}, {0, -3, 1, 1.8f}}, MAIN),
      bent({{0, -3, 1, 1.9f}, {0, -4, 2.8f, 1.9f}}),
      bent({{0, -4, 2.8f, 1.9f}, {0, -4.4f, 4.6f, 1.9f}}, MAIN),
      bent({{0, -4.4f, 4.6f, 2}, {0, -4.4f, 6.4f, 2}}),
      bent({{0, -4.4f, 6.4f, 1.9f}, {0, -4, 8.2f, 1.8f}}, MAIN),
      bent({{0, -4, 8.2f, 1.8f}, {0, -3.4f, 10, 1}})}},
    {"fish",
     {},
     {bent({{0, 0, 0, 2}, {0, -3.4f, .4f, 1.3f}}, MAIN),
      flat(FORK, {0, -3, .4f}, 0, 76, 3.8f, 4.8f, NONE, 90)}},
    {"leaf",
     {},
     {bent({{0, 0, 0, 1}, {0, -3, .8f, .9f}, {0, -4.4f, 3.6f, .8f}}, MAIN),
      flat(LEAF, {0, -4.4f, 3}, 0, -4, 2.4f, 6.6f)}},
    {"flame",
     {},
     {bent({{0, 0, 0, 1.3f}, {0, -3, .8f, 1.2f}, {0, -4.6f, 3.6f, 1.1f}}, MAIN),
      burning({0, -4.6f, 3.2f}, 0, 0, 3, 7.4f)}},
    {"bolt",
     {},
     {bent({{0, 0, 0, 1}, {0, -2.6f, 1, 1}}, MAIN),
      flat(BOLT, {0, -2.4f, .6f}, 0, 34, 2.8f, 9, NONE, 90)}},
    {"gem",
     {},
     {bent({{0, 0, 0, 1}, {0, -3, .8f, .9f}, {0, -4.8f, 3.6f, .8f}}, MAIN),
      rock(GEM, {0, -5, 5.6f}, 0, 0, {2, 2, 3})}},
    {"club",
     {},
     {bent({{0, .6f, -.4f, 2.4f}, {0, -3, -.6f, 1.8f}, {0, -6, .8f, 1.4f}}, MAIN),
      rock(BOULDER, {0, -7.6f, 2}, 0, 0, {2.7f, 2.7f, 2.7f})}},
    {"comet",
     {},
     {burning({0, -.4f, 0}, 0, 58, 3.4f, 15), burning({1, -.4f, 0}, 24, 50, 2.2f, 10),
      burning({-1, -.4f, 0}, -24, 50, 2.2f, 10)}},
    {"train",
     {},
     {shaded(flat(FEATHER, {1, 0, 0}, 26, 96, 2, 14)),
      shaded(flat(FEATHER, {-1, 0, 0}, -26, 96, 2, 14)),
      flat(FEATHER, {0, 0, .4f}, 0, 92, 2.2f, 16), round({0, -14, 1}, {1.4f, 1.4f, 1}, HORN)}},
    {"curl",
     {},
     {bent({{0, 0, 0, .9f},
            {0, -2, .6f, .9f},
            {.8f, -3, 2.4f, .9f},
            {0, -2.2f, 3.8f, .8f},
            {-.8f, -1.6f, 2.6f, .7f}})}},
    {"sting",
     {},
     {bent({{0, 0, 0, 1.8f}, {0, -3.4f, 1.6f, 1.8f}, {0, -4.8f, 5.4f, 1.7f}, {0, -3, 8.8f, 1.6f}},
           MAIN),
      bent({{0, -3, 8.8f, 2}, {0, -.8f, 9.8f, 1.8f}, {0, 1.4f, 8.2f, .6f}})}},
    {"fan",
     {.upright = true},
     {flat(FEATHER, {0, -.8f, -.6f}, -52, 10, 1.9f, 7.6f),
      flat(FEATHER, {0, -.8f, -.6f}, 52, 10, 1.9f, 7.6f),
      shaded(flat(FEATHER, {0, -.9f, 0}, -26, 10, 2, 8.8f)),
      shaded(flat(FEATHER, {0, -.9f, 0}, 26, 10, 2, 8.8f)),
      flat(FEATHER, {0, -1, 0}, 0, 10, 2.1f, 9.4f)}},
    {"eyefan", {.upright = true}, eye_fan()},
    {"aurora", {.upright = true}, aurora()},
    {"stub",
     {.colour = MAIN, .upright = true, .flush = true},
     {round({0, -.8f, .4f}, {1.6f, 1.7f, 1.6f})}},
    {"puff", {.colour = SECOND, .upright = true}, {round({0, -1.4f, .6f}, {2.5f, 2.5f, 2.5f})}},
    {"ribbons",
     {},
     {bent({{.6f, 0, 0, .9f},
            {2.4f, -2.6f, 2.4f, 1},
            {2, -5, -.4f, 1},
            {4.4f, -7.4f, 1.8f, .9f},
            {4, -10, 4.6f, .6f}}),
      bent({{-.6f, 0, 0, .9f},
            {-2, -2.4f, .2f, 1},
            {-3.6f, -4.4f, 3.4f, 1},
            {-3, -6.6f, 5.6f, .9f},
            {-5, -8, 8.4f, .6f}})}},
};

// Each collar is a single piece with a count, unlike the tails and wings, which spell out their
// pieces. Piece size and count belong together: the ring has 22 rounds of size 1, the beads 9 of
// 1.1. Settings must be named in the order CollarWay declares them, and those left out keep its
// defaults.
const std::vector<PartKind<CollarWay>> COLLAR_KINDS = {
    {"fur", {.count = 9, .colour = SECOND}, {flat(SPIKE, {0, 0, .8f}, 0, 0, 1.9f, 4)}},
    {"leaf", {.count = 8}, {flat(LEAF, {0, 0, .8f}, 0, 0, 1.9f, 4.8f)}},
    {"petal", {.count = 8}, {flat(PETAL, {0, 0, .6f}, 0, 0, 1.9f, 4)}},
    {"flame", {.count = 8}, {burning({0, 0, .6f}, 0, 0, 1.9f, 5)}},
    {"cloud", {.count = 8, .colour = SECOND}, {round({0, 0, 0}, {2.1f, 2.1f, 1.9f})}},
    {"ring", {.count = 22, .colour = HORN}, {round({0, 0, 0}, {1, 1, 1})}},
    {"scarf", {.count = 16}, {round({0, 0, 0}, {1.4f, 1.4f, 1.3f})}},
    {"beads", {.count = 9}, {round({0, 0, 0}, {1.1f, 1.1f, 1.1f})}},
    {"moons", {.count = 5}, {round({0, 2, 7.5f}, {1.9f, 1.9f, 1.9f})}},
};

// Wings grow up from the shoulder; x is the hind edge.
const std::vector<PartKind<WingWay>> WING_KINDS = {
    {"bat",
     {},
     {flat(BAT_WING, {}, 0, 0, 5.6f, 13.5f),
      bent({{-.6f, .2f, 0, 1},
            {-3.6f, .2f, 4.8f, .95f},
            {-3.2f, .2f, 9.6f, .8f},
            {-1, .2f, 13, .6f}},
           MAIN),
      bent({{-3.4f, .3f, 5.4f, .6f}, {.6f, .3f, 9.4f, .6f}}, MAIN)}},
    {"bird",
     {},
     {flat(BIRD_WING, {}, 0, 0, 5.6f, 13.5f), quill({-1.6f, .2f, 8}, {-.2f, .2f, 12.4f}),
      quill({.2f, .2f, 6.4f}, {2.4f, .2f, 11}), quill({1.4f, .2f, 4.6f}, {4, .2f, 8}),
      flat(BIRD_WING, {-.5f, .4f, 0}, 0, 0, 3.7f, 6.8f, MAIN)}},
    {"moth",
     {},
     {shaded(flat(PETAL, {.6f, -.3f, -.6f}, 52, 0, 3.8f, 8.6f)),
      flat(MOTH_WING, {}, -12, 0, 5.2f, 12.5f),
      round({-3.2f, .7f, 8.2f}, {1.3f, .6f, 1.3f}, SECOND)}},
    {"luna",
     {},
     {shaded(flat(LONG_LEAF, {.8f, -.4f, -1}, 84, 0, 2, 12)),
      shaded(flat(PETAL, {.6f, -.3f, -.6f}, 56, 0, 3.6f, 8)), flat(MOTH_WING, {}, -14, 0, 5, 13),
      round({-3.6f, .7f, 8.4f}, {1.2f, .6f, 1.2f}, SECOND)}},
    {"bug",
     {.colour = SECOND},
     {shaded(flat(BUG_WING, {.4f, -.4f, -.6f}, 40, 0, 1.9f, 8)),
      flat(BUG_WING, {}, -6, 0, 2.3f, 10.5f)}},
    {"leaf",
     {},
     {shaded(flat(LEAF, {.6f, -.4f, -.6f}, 44, 0, 2.7f, 9)), flat(LEAF, {}, -4, 0, 3.3f, 12.5f)}},
    {"fin", {}, {flat(WEB, {}, 6, 0, 4.4f, 9.5f)}},
    {"seraph",
     {},
     {shaded(flat(BIRD_WING, {.8f, -.6f, -1}, 62, 0, 3.2f, 10)),
      shaded(flat(BIRD_WING, {.4f, -.3f, 0}, 30, 0, 3.6f, 12)),
      flat(BIRD_WING, {}, -8, 0, 4, 13.5f), flat(BIRD_WING, {-.3f, .4f, 0}, -8, 0, 2.6f, 6, MAIN)}},
    {"scythe", {}, scythe()},
    {"bolts",
     {},
     {shaded(flat(BOLT, {.6f, -.4f, -1}, 70, 0, 4, 13)), flat(BOLT, {.4f, 0, 0}, 30, 0, 4.6f, 17),
      flat(BOLT, {}, -10, 0, 4.6f, 17)}},
    {"night", {}, night()},
    {"shards",
     {},
     {rock(SHARD, {.5f, 0, 4.5f}, -16, 0, {1.7f, 1.2f, 5}),
      rock(SHARD, {4, 0, 4}, 22, 0, {1.5f, 1.1f, 4}),
      rock(SHARD, {5.5f, 0, .6f}, 62, 0, {1.2f, 1, 3})}},
    {"small",
     {},
     {flat(BIRD_WING, {}, 0, 0, 3.2f, 7), flat(BIRD_WING, {-.3f, .3f, 0}, 0, 0, 2.2f, 3.6f, MAIN)}},
};
