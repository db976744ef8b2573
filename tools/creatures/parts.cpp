#include "creatures/parts.h"

#include "creatures/face.h"

#include "creatures/outlines.h"

namespace {

using Knots = std::vector<Knot>;

Piece flat(Outline outline, Vec3 at, float side, float back, float half_width, float length,
           uint8_t colour = NONE, float spin = 0) {
  Piece p;
  p.outline = outline, p.at = at, p.side = side, p.back = back;
  p.size = {half_width, 0, length};
  p.colour = colour, p.spin = spin;
  return p;
}
Piece lined(Piece p, uint8_t colour, float share) {
  p.inner_colour = colour, p.inner = share;
  return p;
}
Piece burning(Vec3 at, float side, float back, float half_width, float length) {
  Piece p = flat(FLAME_SHAPE, at, side, back, half_width, length);
  p.matter = FLAME;
  return p;
}
Piece shaded(Piece p, uint8_t by = 1) {
  p.darker = by;
  return p;
}
Piece round(Vec3 at, Vec3 half, uint8_t colour = NONE) {
  Piece p;
  p.kind = Piece::BALL, p.at = at, p.size = half, p.colour = colour;
  return p;
}
Piece rock(std::span<const Plane> planes, Vec3 at, float side, float back, Vec3 half,
           uint8_t colour = NONE) {
  Piece p;
  p.kind = Piece::STONE, p.planes = planes, p.at = at, p.side = side, p.back = back;
  p.size = half, p.colour = colour, p.matter = ROCK;
  return p;
}
Piece snowy(Piece p, float from) {
  p.inner_colour = WHITE, p.inner = from;
  return p;
}
// The lines between long feathers.
Piece quill(Vec3 from, Vec3 to) {
  Piece p;
  p.kind = Piece::STROKE, p.knots = {{from, .5f}, {to, .5f}}, p.darker = 2;
  return p;
}
Piece bent(Knots knots, uint8_t colour = NONE) {
  Piece p;
  p.kind = Piece::STROKE, p.knots = std::move(knots), p.colour = colour;
  return p;
}
Piece thread(Vec3 from, Vec3 to) {
  Piece p;
  p.kind = Piece::FEELER, p.at = from, p.size = to;
  return p;
}
Piece eyeball(Vec3 at, float r) {
  Piece p = round(at, {r, r, r}, WHITE);
  p.kind = Piece::EYEBALL;
  return p;
}
Knots ring(float radius, float z, float r, int n = 8) {
  Knots knots;
  for (int i = 0; i <= n; i++) {
    float a = TAU * float(i) / float(n);
    knots.push_back({{radius * std::sin(a), radius * std::cos(a), z}, r});
  }
  return knots;
}
std::vector<Piece> around(int n, Outline outline, float radius, float lean, float half_width,
                          float length, uint8_t centre) {
  std::vector<Piece> pieces;
  for (int i = 0; i < n; i++) {
    float a = 360 * float(i) / float(n), s = std::sin(degrees(a)), c = std::cos(degrees(a));
    pieces.push_back(
        flat(outline, {radius * s, .3f * c, radius * c + lean}, a, 0, half_width, length));
  }
  if (centre) pieces.push_back(round({0, 1.2f, lean}, {1.5f, 1.2f, 1.5f}, centre));
  return pieces;
}

const std::vector<PartKind> EARS_TABLE = {
    {"cat", {lined(flat(TRIANGLE, {}, 12, 4, 2.5f, 5.5f), SECOND, .5f)}, 38},
    {"tall", {lined(flat(TRIANGLE, {}, 10, 6, 2.4f, 8.5f), SECOND, .55f)}, 32},
    {"round",
     {round({.4f, 0, 1.5f}, {2.4f, 1.3f, 2.4f}),
      round({.4f, .9f, 1.3f}, {1.2f, .8f, 1.2f}, SECOND)},
     46},
    {"big",
     {round({1.6f, -1, 1.4f}, {4, 1.2f, 4.2f}), round({1.5f, 0, 1.2f}, {2.5f, .8f, 2.7f}, SECOND)},
     58},
    {"long", {lined(flat(LONG_LEAF, {}, 9, 8, 1.9f, 10.5f), SECOND, .55f)}, 24},
    {"leaf", {lined(flat(LEAF, {}, 46, 8, 2.1f, 7), SECOND, .45f)}, 48},
    {"side", {lined(flat(LEAF, {0, 0, .3f}, 78, 10, 1.8f, 5.5f), SECOND, .5f)}, 58},
    {"fin", {flat(WEB, {}, 68, 14, 2.8f, 6)}, 66},
    {"bat", {lined(flat(BAT_EAR, {}, 20, 4, 3.2f, 8), SECOND, .55f)}, 40},
    {"tuft", {flat(SPIKE, {}, 28, 6, 1.5f, 5), flat(SPIKE, {1, 0, -1}, 58, 8, 1.3f, 3.6f)}, 42},
    {"flop", {flat(LONG_LEAF, {.4f, 0, .6f}, 158, 0, 2.2f, 7.5f)}, 62},
};

const std::vector<PartKind> HORN_TABLE = {
    {"nub", {bent({{{0, 0, -.5f}, 1.3f}, {{.4f, 0, 2.4f}, .75f}})}, 34, 2, false, HORN},
    {"bull",
     {bent({{{-.5f, 0, 0}, 1.6f},
            {{2.6f, 0, .2f}, 1.5f},
            {{4.6f, 0, 2.2f}, 1.1f},
            {{4.6f, .3f, 5}, .6f}})},
     58,
     2,
     false,
     HORN},
    {"ram",
     {bent({{{0, 0, 0}, 1.7f},
            {{1.6f, -1, 1.6f}, 1.8f},
            {{4, -1.2f, .8f}, 1.7f},
            {{4.8f, -.2f, -2}, 1.5f},
            {{3, 1, -3.8f}, 1.1f},
            {{1.6f, 1.6f, -2.4f}, .7f}})},
     48,
     2,
     false,
     HORN},
    {"antler",
     {bent({{{0, 0, -.5f}, .95f},
            {{1.5f, -.6f, 3}, .85f},
            {{2, -.8f, 6}, .8f},
            {{3.6f, -.6f, 9.4f}, .65f}}),
      bent({{{1.5f, -.5f, 3}, .8f}, {{3.8f, .6f, 4.6f}, .65f}}),
      bent({{{2, -.8f, 6}, .75f}, {{.6f, -.4f, 8.6f}, .65f}})},
     30,
     2,
     false,
     HORN},
    {"crown",
     {flat(SPIKE, {-2.8f, 0, 0}, -16, 0, 1.1f, 3.6f), flat(SPIKE, {0, 0, .6f}, 0, 0, 1.2f, 5.2f),
      flat(SPIKE, {2.8f, 0, 0}, 16, 0, 1.1f, 3.6f)},
     0,
     1,
     false,
     HORN},
    {"twig",
     {bent({{{0, 0, -.5f}, .85f}, {{.8f, 0, 3}, .75f}, {{.4f, 0, 6.4f}, .6f}}),
      bent({{{.8f, 0, 2.8f}, .7f}, {{2.8f, 0, 4.8f}, .6f}})},
     28,
     2,
     false,
     HORN},
    {"back",
     {bent({{{0, 0, -.4f}, 1.5f}, {{.8f, -1.4f, 2.8f}, 1.3f}, {{1.8f, -4.4f, 5}, .6f}})},
     34,
     2,
     false,
     HORN},
    {"up",
     {bent({{{0, 0, -.5f}, 1.3f}, {{.6f, 0, 3.6f}, 1.1f}, {{.4f, .5f, 7.4f}, .6f}})},
     30,
     2,
     false,
     HORN},
    {"uni",
     {bent({{{0, 0, -.5f}, 1.4f}, {{0, .6f, 4}, 1.05f}, {{0, 1.4f, 8.6f}, .55f}})},
     0,
     1,
     false,
     HORN},
    {"nose",
     {bent({{{0, -.4f, 0}, 2}, {{0, .5f, 2.4f}, 1.5f}, {{0, .2f, 5.8f}, .6f}})},
     0,
     1,
     false,
     HORN},
    {"stag",
     {bent({{{0, 0, 0}, 1.7f}, {{0, 1.6f, 3.6f}, 1.3f}, {{0, 1.6f, 6.8f}, 1.3f}}),
      bent({{{0, 1.6f, 6.4f}, 1.2f}, {{2.6f, 1.6f, 9.6f}, .7f}}),
      bent({{{0, 1.6f, 6.4f}, 1.2f}, {{-2.6f, 1.6f, 9.6f}, .7f}})},
     0,
     1,
     false,
     HORN},
    {"jaws",
     {bent({{{0, -.8f, 0}, 1.2f},
            {{1.5f, 1, .2f}, 1.15f},
            {{1.7f, 2, 2}, .95f},
            {{1.2f, 2.2f, 4}, .6f}})},
     0,
     2,
     false,
     HORN},
    {"crystal",
     {rock(SHARD, {-2.4f, 0, 1}, -22, 0, {1.5f, 1.5f, 3}),
      rock(SHARD, {0, -.4f, 2}, 0, 0, {1.9f, 1.9f, 4.4f}),
      rock(SHARD, {2.4f, 0, 1}, 22, 0, {1.5f, 1.5f, 3})},
     0,
     1,
     false,
     HORN},
    {"comb",
     {round({0, 2.6f, 0}, {1.1f, 1.5f, 1.7f}), round({0, .6f, .8f}, {1.1f, 1.6f, 2.2f}),
      round({0, -1.6f, .3f}, {1.1f, 1.6f, 1.9f})},
     0,
     1,
     false,
     ACCENT},
    {"feeler",
     {thread({0, 0, 0}, {2.4f, 1, 5}), round({2.6f, 1, 5.6f}, {1.3f, 1.3f, 1.3f})},
     24,
     2,
     false,
     ACCENT},
    {"stalk",
     {bent({{{0, 0, -.6f}, 1.1f}, {{.6f, 0, 3}, 1}}), eyeball({.8f, .4f, 4.4f}, 2.2f)},
     30,
     2,
     false,
     MAIN},
    {"lure",
     {bent({{{0, 0, -.4f}, .8f}, {{0, 1, 3.6f}, .7f}, {{0, 4, 4.6f}, .6f}}, MAIN),
      round({0, 5, 3.4f}, {1.5f, 1.5f, 1.5f})},
     0,
     1,
     false,
     ACCENT},
};

const std::vector<PartKind> CREST_TABLE = {
    {"sprout",
     {bent({{{0, 0, -.5f}, .7f}, {{0, 0, 1.6f}, .7f}}), flat(LEAF, {0, 0, 1}, -52, 0, 1.5f, 4.2f),
      flat(LEAF, {0, 0, 1}, 52, 0, 1.5f, 4.2f)}},
    {"leaf", {lined(flat(LEAF, {0, 0, -.3f}, 12, 12, 2.6f, 8), NONE, 0)}},
    {"leaves",
     {flat(LEAF, {-.6f, 0, -.3f}, -40, 4, 1.8f, 6.4f),
      flat(LEAF, {.6f, 0, -.3f}, 40, 4, 1.8f, 6.4f), flat(LEAF, {0, .4f, -.3f}, 0, 4, 2, 8)}},
    {"flame", {burning({0, 0, -.8f}, 0, 8, 3.2f, 8)}},
    {"tuft",
     {flat(SPIKE, {-1, 0, -.6f}, -26, 0, 1.3f, 4), flat(SPIKE, {1, 0, -.6f}, 30, 0, 1.3f, 4),
      flat(SPIKE, {0, .5f, -.6f}, 4, -14, 1.5f, 5)}},
    {"bolt", {flat(BOLT, {0, 0, -.4f}, 8, 0, 2.8f, 8)}},
    {"cap",
     {round({0, -.6f, 1.4f}, {6.4f, 4.8f, 2.9f}), round({2.8f, 2.6f, 2.8f}, {1.2f, 1, .8f}, HORN),
      round({-2.8f, 1.6f, 3.4f}, {1.3f, 1.1f, .8f}, HORN),
      round({.8f, -3, 3.6f}, {1.3f, 1.1f, .8f}, HORN)}},
    {"bloom",
     {flat(PETAL, {-1.2f, -.3f, -.4f}, -34, 0, 1.9f, 5),
      flat(PETAL, {1.2f, -.3f, -.4f}, 34, 0, 1.9f, 5),
      flat(PETAL, {0, .4f, -.4f}, 0, 0, 2.1f, 5.4f)}},
    {"flower", around(6, PETAL, .6f, 2.6f, 1.4f, 2.8f, HORN)},
    {"gem", {rock(GEM, {0, .6f, 1.2f}, 0, 0, {2, 1.8f, 2.9f})}},
    {"gems",
     {rock(GEM, {-3, .4f, .6f}, -16, 0, {1.5f, 1.4f, 2.2f}),
      rock(GEM, {3, .4f, .6f}, 16, 0, {1.5f, 1.4f, 2.2f}),
      rock(GEM, {0, .6f, 1.6f}, 0, 0, {1.9f, 1.8f, 3})}},
    {"crown",
     {flat(CROWN_SHAPE, {0, .8f, -.4f}, 0, 0, 3.6f, 4.4f),
      round({0, 1.6f, 1}, {.9f, .8f, .9f}, HORN)}},
    {"mohawk",
     {flat(SPIKE, {0, 2.8f, -.8f}, 0, -24, 1.5f, 3.6f, NONE, 90),
      flat(SPIKE, {0, .8f, -.2f}, 0, -4, 1.6f, 4.8f, NONE, 90),
      flat(SPIKE, {0, -1.6f, -.4f}, 0, 22, 1.6f, 4.8f, NONE, 90),
      flat(SPIKE, {0, -3.8f, -1.6f}, 0, 52, 1.6f, 4.4f, NONE, 90)}},
    {"plume",
     {flat(FEATHER, {-.3f, 0, -.4f}, -14, 20, 1.5f, 7),
      flat(FEATHER, {.5f, -.5f, -.4f}, 12, 40, 1.6f, 8.4f)}},
    {"drop", {round({0, 0, 1}, {2.1f, 2.1f, 2}), flat(SPIKE, {0, 0, 1.8f}, 10, 0, 1.3f, 3.4f)}},
    {"fin", {flat(SAIL, {0, -.6f, -.8f}, 0, 14, 4.4f, 5.6f, NONE, 90)}},
    {"halo", {bent(ring(4.2f, 5, .8f))}},
    {"cloud",
     {round({-2.6f, 0, .5f}, {2.2f, 2, 1.8f}), round({2.6f, 0, .6f}, {2.4f, 2, 2}),
      round({0, .4f, 1.4f}, {2.9f, 2.3f, 2.5f})}},
    {"candle",
     {bent({{{0, 0, -.6f}, 1.5f}, {{0, 0, 3}, 1.5f}}, HORN),
      burning({0, .4f, 3.4f}, 0, 0, 1.8f, 4.8f)}},
    {"stone", {rock(BOULDER, {0, 0, 1.1f}, 0, 0, {3, 2.8f, 2.3f})}},
    {"nest",
     {round({0, 0, .5f}, {4.8f, 4.4f, 1.9f}, EARTH), round({-1.5f, 1, 2.1f}, {1.4f, 1.3f, 1.6f}),
      round({1.6f, .8f, 2.1f}, {1.4f, 1.3f, 1.6f}), round({0, -1, 2.4f}, {1.4f, 1.3f, 1.6f})}},
    {"mane", around(11, PETAL, 5.4f, -5.2f, 1.9f, 3.8f, NONE)},
};

const std::vector<PartKind> BACK_TABLE = {
    {"spikes", {flat(SPIKE, {0, 0, -.6f}, 0, 10, 1.7f, 4.6f, NONE, 90)}, 0, 4},
    {"plates", {flat(PLATE, {0, 0, -.6f}, 0, 4, 2.3f, 5.6f, NONE, 90)}, 0, 4},
    {"crystals",
     {rock(SHARD, {-1.2f, 0, 1}, -20, 8, {1.5f, 1.5f, 3.2f}),
      rock(SHARD, {1, -.8f, 1.2f}, 14, 8, {1.6f, 1.6f, 4.2f})},
     0,
     3},
    {"quills",
     {flat(SPIKE, {-2.8f, 0, -.9f}, -38, 36, 1.1f, 5), flat(SPIKE, {0, 0, -.4f}, 0, 36, 1.1f, 5.6f),
      flat(SPIKE, {2.8f, 0, -.9f}, 38, 36, 1.1f, 5)},
     0,
     4},
    {"leaves",
     {flat(LEAF, {-1, 0, -.3f}, -34, 30, 1.7f, 5.4f),
      flat(LEAF, {1, -.6f, -.3f}, 34, 30, 1.7f, 5.4f)},
     0,
     3},
    {"flames", {burning({0, 0, -.8f}, 0, 14, 2.3f, 6.4f)}, 0, 4},
    {"shrooms",
     {bent({{{.8f, 0, -.5f}, 1}, {{.8f, 0, 2}, 1}}, HORN),
      round({.8f, 0, 2.8f}, {2.3f, 2.2f, 1.5f}),
      bent({{{-2, -1, -.8f}, .8f}, {{-2.2f, -1, .6f}, .8f}}, HORN),
      round({-2.2f, -1, 1.2f}, {1.6f, 1.5f, 1.1f})},
     0,
     2},
    {"blooms",
     {round({-1.4f, 0, .4f}, {2, 1.9f, 1.6f}), round({-1.4f, .6f, 1.6f}, {.9f, .8f, .8f}, HORN),
      round({1.6f, -1.2f, .3f}, {1.8f, 1.7f, 1.4f}),
      round({1.6f, -.6f, 1.4f}, {.8f, .8f, .7f}, HORN)},
     0,
     3},
    {"moss",
     {round({0, -.05f, .34f}, {1.06f, .86f, .74f}), round({.55f, .3f, .5f}, {.42f, .3f, .42f}),
      round({-.5f, -.45f, .62f}, {.46f, .34f, .46f})},
     0,
     1,
     true},
    {"humps", {round({0, 0, .4f}, {2.9f, 2.7f, 3.4f})}, 0, 2, false, MAIN},
    {"cloud",
     {round({-1.6f, 0, .6f}, {2.5f, 2.3f, 2.1f}), round({1.6f, -.8f, .8f}, {2.6f, 2.4f, 2.3f})},
     0,
     3},
    {"sail", {flat(SAIL, {0, 0, .6f}, 0, 6, 1, 1.7f, NONE, 90)}, 0, 1, true},
    {"shell",
     {round({0, -.08f, -.12f}, {1.26f, 1.1f, .34f}, HORN),
      round({0, -.08f, .22f}, {1.16f, 1.0f, 1.14f}),
      shaded(round({0, .1f, 1.08f}, {.40f, .30f, .34f})),
      shaded(round({0, -.72f, .86f}, {.36f, .26f, .34f})),
      shaded(round({.78f, -.1f, .66f}, {.30f, .34f, .36f})),
      shaded(round({-.78f, -.1f, .66f}, {.30f, .34f, .36f}))},
     0,
     1,
     true},
    {"spikeshell",
     {round({0, -.08f, .22f}, {1.16f, 1.0f, 1.06f}),
      flat(SPIKE, {0, .4f, 1.1f}, 0, -6, .24f, .8f, HORN, 90),
      flat(SPIKE, {0, -.2f, 1.2f}, 0, 12, .26f, .9f, HORN, 90),
      flat(SPIKE, {0, -.75f, .9f}, 0, 36, .24f, .8f, HORN, 90),
      flat(SPIKE, {.75f, 0, .85f}, 38, 8, .22f, .7f, HORN),
      flat(SPIKE, {-.75f, 0, .85f}, -38, 8, .22f, .7f, HORN)},
     0,
     1,
     true},
    {"pack",
     {rock(CUBE, {0, -.2f, 1.05f}, 0, 0, {.8f, .62f, .72f}),
      round({0, -.2f, 1.72f}, {.72f, .5f, .22f}, HORN)},
     0,
     1,
     true},
    {"isle",
     {round({0, 0, .78f}, {1.1f, .86f, .46f}, EARTH),
      round({0, 0, 1.05f}, {1.06f, .82f, .42f}, GRASS),
      bent({{{.1f, .1f, 1.2f}, .17f}, {{.1f, .1f, 2.0f}, .14f}}, EARTH),
      round({.1f, .1f, 2.55f}, {.62f, .46f, .72f}), round({.1f, .1f, 3.15f}, {.4f, .3f, .46f}),
      round({-.6f, -.3f, 1.55f}, {.34f, .26f, .34f})},
     0,
     1,
     true},
    {"peak",
     {snowy(rock(PEAK, {0, -.2f, 1.0f}, 0, 0, {1.15f, 1.0f, 1.7f}), .18f),
      snowy(rock(PEAK, {.85f, .15f, .6f}, 5, 0, {.8f, .75f, 1.1f}), .3f),
      snowy(rock(PEAK, {-.85f, .1f, .7f}, -5, 0, {.8f, .75f, 1.25f}), .25f)},
     0,
     1,
     true},
};

// Tails grow backwards (-y) and up; the first stroke is the shaft.
const std::vector<PartKind> TAIL_TABLE = {
    {"bush", {bent({{{0, 0, 0}, 1.3f}, {{0, -2.6f, 1.2f}, 2.3f}, {{0, -4.2f, 4.4f}, 3.1f}, {{0, -4.2f, 7.4f}, 2.7f}}, MAIN), bent({{{0, -4.2f, 7}, 2.7f}, {{0, -3.6f, 9.4f}, 2}, {{0, -2.8f, 11}, .8f}})}},
    {"plumed", {bent({{{0, 0, 0}, 1.4f}, {{0, -2.6f, 1}, 2}, {{0, -4.4f, -2}, 2.3f}, {{0, -4.6f, -5.4f}, 1.1f}})}},
    {"thin", {bent({{{0, 0, 0}, 1}, {{0, -3, .6f}, 1}, {{0, -5, 3.4f}, .95f}, {{0, -4.4f, 7}, .9f}}, MAIN), bent({{{0, -4.6f, 6}, 1}, {{0, -3.8f, 8}, .9f}})}},
    {"lion", {bent({{{0, 0, 0}, 1}, {{0, -3, 0}, .9f}, {{0, -5.4f, 2.4f}, .9f}, {{0, -6, 5}, .8f}}, MAIN), round({0, -6, 6.6f}, {1.9f, 1.9f, 2.3f})}},
    {"long", {bent({{{0, .6f, -.4f}, 2.9f}, {{0, -3, -.8f}, 2.3f}, {{0, -6.6f, .2f}, 1.6f}, {{0, -9, 2.4f}, 1.1f}}, MAIN), bent({{{0, -8.4f, 1.8f}, 1.2f}, {{0, -10, 4}, .6f}})}},
    {"ringed", {bent({{{0, 0, 0}, 1.5f}, {{0, -3, 1}, 1.8f}}, MAIN), bent({{{0, -3, 1}, 1.9f}, {{0, -4, 2.8f}, 1.9f}}), bent({{{0, -4, 2.8f}, 1.9f}, {{0, -4.4f, 4.6f}, 1.9f}}, MAIN), bent({{{0, -4.4f, 4.6f}, 2}, {{0, -4.4f, 6.4f}, 2}}), bent({{{0, -4.4f, 6.4f}, 1.9f}, {{0, -4, 8.2f}, 1.8f}}, MAIN), bent({{{0, -4, 8.2f}, 1.8f}, {{0, -3.4f, 10}, 1}})}},
    {"fish", {bent({{{0, 0, 0}, 2}, {{0, -3.4f, .4f}, 1.3f}}, MAIN), flat(FORK, {0, -3, .4f}, 0, 76, 3.8f, 4.8f, NONE, 90)}},
    {"leaf", {bent({{{0, 0, 0}, 1}, {{0, -3, .8f}, .9f}, {{0, -4.4f, 3.6f}, .8f}}, MAIN), flat(LEAF, {0, -4.4f, 3}, 0, -4, 2.4f, 6.6f)}},
    {"flame", {bent({{{0, 0, 0}, 1.3f}, {{0, -3, .8f}, 1.2f}, {{0, -4.6f, 3.6f}, 1.1f}}, MAIN), burning({0, -4.6f, 3.2f}, 0, 0, 3, 7.4f)}},
    {"bolt", {bent({{{0, 0, 0}, 1}, {{0, -2.6f, 1}, 1}}, MAIN), flat(BOLT, {0, -2.4f, .6f}, 0, 34, 2.8f, 9, NONE, 90)}},
    {"gem", {bent({{{0, 0, 0}, 1}, {{0, -3, .8f}, .9f}, {{0, -4.8f, 3.6f}, .8f}}, MAIN), rock(GEM, {0, -5, 5.6f}, 0, 0, {2, 2, 3})}},
    {"club", {bent({{{0, .6f, -.4f}, 2.4f}, {{0, -3, -.6f}, 1.8f}, {{0, -6, .8f}, 1.4f}}, MAIN), rock(BOULDER, {0, -7.6f, 2}, 0, 0, {2.7f, 2.7f, 2.7f})}},
    {"curl", {bent({{{0, 0, 0}, .9f}, {{0, -2, .6f}, .9f}, {{.8f, -3, 2.4f}, .9f}, {{0, -2.2f, 3.8f}, .8f}, {{-.8f, -1.6f, 2.6f}, .7f}})}},
    {"sting", {bent({{{0, 0, 0}, 1.8f}, {{0, -3.4f, 1.6f}, 1.8f}, {{0, -4.8f, 5.4f}, 1.7f}, {{0, -3, 8.8f}, 1.6f}}, MAIN), bent({{{0, -3, 8.8f}, 2}, {{0, -.8f, 9.8f}, 1.8f}, {{0, 1.4f, 8.2f}, .6f}})}},
    {"fan", {flat(FEATHER, {0, -.8f, -.6f}, -52, 10, 1.9f, 7.6f), flat(FEATHER, {0, -.8f, -.6f}, 52, 10, 1.9f, 7.6f), shaded(flat(FEATHER, {0, -.9f, 0}, -26, 10, 2, 8.8f)), shaded(flat(FEATHER, {0, -.9f, 0}, 26, 10, 2, 8.8f)), flat(FEATHER, {0, -1, 0}, 0, 10, 2.1f, 9.4f)}},
    {"eyefan", [] {
       std::vector<Piece> fan;
       int turn = 0;  // every other feather lies deeper
         for (float a : {-78.f, 78.f, -52.f, 52.f, -26.f, 26.f, 0.f}) {
         float s = std::sin(degrees(a)), c = std::cos(degrees(a));
         fan.push_back(shaded(flat(FEATHER, {0, -1, 0}, a, 6, 2, 11), turn++ / 2 % 2));
         fan.push_back(round({9 * s, -1.4f, 9 * c}, {1.3f, .8f, 1.3f}, HORN));
       }
       return fan;
     }()},
    {"stub", {round({0, -.8f, .4f}, {1.6f, 1.7f, 1.6f})}, 0, 1, false, MAIN},
    {"puff", {round({0, -1.4f, .6f}, {2.5f, 2.5f, 2.5f})}, 0, 1, false, SECOND},
    {"ribbons",
     {bent({{{.6f, 0, 0}, .9f}, {{2.4f, -2.6f, 2.4f}, 1}, {{2, -5, -.4f}, 1}, {{4.4f, -7.4f, 1.8f}, .9f}, {{4, -10, 4.6f}, .6f}}),
      bent({{{-.6f, 0, 0}, .9f}, {{-2, -2.4f, .2f}, 1}, {{-3.6f, -4.4f, 3.4f}, 1}, {{-3, -6.6f, 5.6f}, .9f}, {{-5, -8, 8.4f}, .6f}})}},
};

const std::vector<PartKind> COLLAR_TABLE = {
    {"fur", {flat(SPIKE, {0, 0, .8f}, 0, 0, 1.9f, 4)}, 0, 9, false, SECOND},
    {"leaf", {flat(LEAF, {0, 0, .8f}, 0, 0, 1.9f, 4.8f)}, 0, 8},
    {"petal", {flat(PETAL, {0, 0, .6f}, 0, 0, 1.9f, 4)}, 0, 8},
    {"flame", {burning({0, 0, .6f}, 0, 0, 1.9f, 5)}, 0, 8},
    {"cloud", {round({0, 0, 0}, {2.1f, 2.1f, 1.9f})}, 0, 8, false, SECOND},
    {"ring", {round({0, 0, 0}, {1, 1, 1})}, 0, 22, false, HORN},
    {"scarf", {round({0, 0, 0}, {1.4f, 1.4f, 1.3f})}, 0, 16},
    {"beads", {round({0, 0, 0}, {1.1f, 1.1f, 1.1f})}, 0, 9},
};

const std::vector<PartKind> WING_TABLE = {
    {"bat",
     {flat(BAT_WING, {}, 0, 0, 5.6f, 13.5f),
      bent({{{-.6f, .2f, 0}, 1},
            {{-3.6f, .2f, 4.8f}, .95f},
            {{-3.2f, .2f, 9.6f}, .8f},
            {{-1, .2f, 13}, .6f}},
           MAIN),
      bent({{{-3.4f, .3f, 5.4f}, .6f}, {{.6f, .3f, 9.4f}, .6f}}, MAIN)}},
    {"bird",
     {flat(BIRD_WING, {}, 0, 0, 5.6f, 13.5f), quill({-1.6f, .2f, 8}, {-.2f, .2f, 12.4f}),
      quill({.2f, .2f, 6.4f}, {2.4f, .2f, 11}), quill({1.4f, .2f, 4.6f}, {4, .2f, 8}),
      flat(BIRD_WING, {-.5f, .4f, 0}, 0, 0, 3.7f, 6.8f, MAIN)}},
    {"moth",
     {shaded(flat(PETAL, {.6f, -.3f, -.6f}, 52, 0, 3.8f, 8.6f)),
      flat(MOTH_WING, {}, -12, 0, 5.2f, 12.5f),
      round({-3.2f, .7f, 8.2f}, {1.3f, .6f, 1.3f}, SECOND)}},
    {"luna",
     {shaded(flat(LONG_LEAF, {.8f, -.4f, -1}, 84, 0, 2, 12)),
      shaded(flat(PETAL, {.6f, -.3f, -.6f}, 56, 0, 3.6f, 8)), flat(MOTH_WING, {}, -14, 0, 5, 13),
      round({-3.6f, .7f, 8.4f}, {1.2f, .6f, 1.2f}, SECOND)}},
    {"bug",
     {shaded(flat(BUG_WING, {.4f, -.4f, -.6f}, 40, 0, 1.9f, 8)),
      flat(BUG_WING, {}, -6, 0, 2.3f, 10.5f)},
     0,
     1,
     false,
     SECOND},
    {"leaf",
     {shaded(flat(LEAF, {.6f, -.4f, -.6f}, 44, 0, 2.7f, 9)), flat(LEAF, {}, -4, 0, 3.3f, 12.5f)}},
    {"fin", {flat(WEB, {}, 6, 0, 4.4f, 9.5f)}},
    {"small",
     {flat(BIRD_WING, {}, 0, 0, 3.2f, 7), flat(BIRD_WING, {-.3f, .3f, 0}, 0, 0, 2.2f, 3.6f, MAIN)}},
};

// Where parts on a skull turn less than the skull itself, so that a profile shows both horns.
float held_back(const Figure& figure) {
  struct {
    float away, back;
  } constexpr TABLE[] = {{0, 0}, {45, 6}, {90, 26}, {135, 8}, {180, 0}};
  for (int i = 1; i < 5; i++)
    if (figure.away() <= TABLE[i].away)
      return mix(TABLE[i - 1].back, TABLE[i].back, (figure.away() - TABLE[i - 1].away) / 45);
  return 0;
}

Stuff part_stuff(const Figure& figure, Wear wear, const PartKind& kind, uint8_t group) {
  const Part& part = figure.look[wear];
  Stuff stuff = figure.stuff(0, group);
  stuff.colour = part.colour >= 0 ? role(part.colour) : kind.colour;
  if (wear == HORNS && figure.look[HORNM]) stuff.matter = Matter(figure.look[HORNM]);
  return stuff;
}

// What is worn grows with the creature, but ever more slowly: a frame holds 48 pixels.
float worn_size(const Figure& figure, Wear wear) {
  constexpr float FREE = 1.25f, BEYOND = .4f;
  float size = figure.look[wear].size * part_scale(figure.look);
  return size <= FREE ? size : FREE + (size - FREE) * BEYOND;
}

Frame mirrored(Frame frame) {
  frame.side = -frame.side;
  return frame;
}

const PartKind* worn(const Figure& figure, Wear wear) {
  const Part& part = figure.look[wear];
  return part ? &part_kinds(wear)[size_t(part.kind)] : nullptr;
}

void wear_on_skull(Figure& figure) {
  const Skull& skull = figure.skull;
  Frame frame = skull.frame.turned(-figure.toward() * degrees(held_back(figure)));
  float scale = part_scale(figure.look);

  if (const PartKind* kind = worn(figure, EARS)) {
    Stuff stuff = part_stuff(figure, EARS, *kind, EAR);
    if (figure.look[EARS].colour < 0) stuff.colour = MAIN;
    float a = degrees(kind->place),
          size = figure.look[EARS].size * std::max(1.0f, scale);  // cubs have large ears

    // Ears of the head's colour belong to its mass.
    if (stuff.colour == MAIN && kind->place < 50) stuff.group = skull.group;
    Vec3 at{std::sin(a) * skull.half.x * .92f, -.12f * skull.half.y,
            std::cos(a) * skull.half.z * .88f};
    for (float side : {1.0f, -1.0f}) {
      Frame root = frame.moved({at.x * side, at.y, at.z});
      grow(figure, side > 0 ? root : mirrored(root), kind->pieces, size, stuff);
    }
  }
  if (const PartKind* kind = worn(figure, HORNS)) {
    Stuff stuff = part_stuff(figure, HORNS, *kind, HORN_GROUP);
    float a = degrees(kind->place), size = worn_size(figure, HORNS);
    Vec3 at{std::sin(a) * skull.half.x * .9f, -.12f * skull.half.y,
            std::cos(a) * skull.half.z * 1.0f};
    std::string name = kind->name;
    if (name == "nose")
      at = skull.snout + Vec3{0, skull.snout_half.y * .3f, skull.snout_half.z * .8f};
    if (name == "jaws")
      at = skull.snout +
           Vec3{skull.snout_half.x * .8f, skull.snout_half.y * .3f, -skull.snout_half.z * .2f};
    for (int i = 0; i < kind->count; i++) {
      Frame root = frame.moved({i ? -at.x : at.x, at.y, at.z});
      grow(figure, i ? mirrored(root) : root, kind->pieces, size, stuff);
    }
  }
  if (const PartKind* kind = worn(figure, CREST)) {
    Stuff stuff = part_stuff(figure, CREST, *kind, CREST_GROUP);
    bool behind = std::string(kind->name) == "mane";
    grow(figure, frame.moved({0, behind ? -.35f * skull.half.y : 0, skull.half.z * .95f}),
         kind->pieces, worn_size(figure, CREST), stuff);
  }
}

// Points of the back from neck (0) to rump (1), with up pointing out of it.
Frame on_back(const Trunk& trunk, float t) {
  float from = trunk.upright ? 62.0f : 48.0f, to = trunk.upright ? 148.0f : 150.0f;
  float a = degrees(mix(from, to, t));
  Vec3 at{0, trunk.half.y * std::cos(a), trunk.half.z * std::sin(a)};
  Vec3 out = direction(
      Vec3{0, at.y / (trunk.half.y * trunk.half.y), at.z / (trunk.half.z * trunk.half.z)});
  // Halfway between out of the skin and straight up looks like grown.
  return trunk.frame.moved(at).bowed(std::atan2(out.y, out.z) * .7f);
}

void wear_on_trunk(Figure& figure) {
  const Trunk& trunk = figure.trunk;
  float scale = part_scale(figure.look);
  if (const PartKind* kind = worn(figure, BACK)) {
    Stuff stuff = part_stuff(figure, BACK, *kind, BACK_GROUP);
    float size = figure.look[BACK].size;
    if (kind->fits) {
      Frame frame = trunk.frame;
      Vec3 half = trunk.half;
      if (trunk.upright) {  // what lies on a back hangs on an upright one
        frame = frame.bowed(degrees(-72));
        half = {half.x, half.z, half.y};
      }
      grow(figure, frame.stretched(half), kind->pieces, size, stuff);
    } else {
      for (int i = 0; i < kind->count; i++) {
        float t = (float(i) + .5f) / float(kind->count);
        float middle = 1 - .35f * std::abs(2 * t - 0.9f);
        Stuff one = stuff.of(uint8_t(BACK_GROUP));
        grow(figure, on_back(trunk, t), kind->pieces, size * scale * middle, one);
      }
    }
  }
  if (const PartKind* kind = worn(figure, COLLAR)) {
    Stuff stuff = part_stuff(figure, COLLAR, *kind, COLLAR_GROUP);
    // Between trunk and skull, square to the line that joins them.
    Vec3 head = figure.skull.frame.at - trunk.frame.at;
    Frame neck = trunk.frame;
    neck.at = trunk.frame.at + head * (trunk.upright ? .38f : .46f);
    if (length(head) < 1)
      neck.at = trunk.frame.place({0, 0, -trunk.half.z * .5f});  // below a face on the body
    float radius = std::min(trunk.half.x, figure.skull.half.x) * .92f,
          size = worn_size(figure, COLLAR);
    for (int i = 0; i < kind->count; i++) {
      float a = TAU * float(i) / float(kind->count);
      Frame root = neck.turned(a).moved({0, radius, 0}).bowed(degrees(118));
      grow(figure, root, kind->pieces, size, stuff);
    }
  }
  if (const PartKind* kind = worn(figure, TAIL)) {
    Stuff stuff = part_stuff(figure, TAIL, *kind, TAIL_GROUP);
    float size = worn_size(figure, TAIL);
    const Pose& pose = figure.pose;
    Vec3 at = trunk.upright ? Vec3{0, -trunk.half.y * .85f, -trunk.half.z * .55f}
                            : Vec3{0, -trunk.half.y * .88f, trunk.half.z * .15f};
    Frame root =
        trunk.frame.moved(at).bowed(degrees(70 * pose.tail)).turned(degrees(-14 * pose.sway));
    bool fan = std::string(kind->name).find("fan") != std::string::npos;
    // Seen from behind a raised tail would lie on the back like a strap: it leans aside.
    float behind = std::clamp((figure.away() - 120) / 60, 0.0f, 1.0f);
    if (!fan && behind > 0) {
      root = root.tilted(degrees(-46 * behind * figure.toward()));
      size *= mix(1.0f, .92f, behind);
    }
    Frame grown = root;
    if (pose.tail_length != 1) grown = root.stretched({1, pose.tail_length, pose.tail_length});
    grow(figure, grown, kind->pieces, size, stuff);
  }
  if (const PartKind* kind = worn(figure, WING)) {
    Stuff stuff = part_stuff(figure, WING, *kind, WING_GROUP);
    float size = worn_size(figure, WING);
    // How far wings are swept back, so that none hides the body and none is seen edge-on.
    struct {
      float away, near, far;
    } constexpr SWEEP[] = {{0, 7, 7}, {45, 58, 6}, {90, 72, 66}, {135, 24, 30}, {181, 7, 7}};
    float near = 7, far = 7;
    for (int i = 1; i < 5; i++)
      if (figure.away() <= SWEEP[i].away && figure.away() >= SWEEP[i - 1].away) {
        float t = (figure.away() - SWEEP[i - 1].away) / 45;
        near = mix(SWEEP[i - 1].near, SWEEP[i].near, t),
        far = mix(SWEEP[i - 1].far, SWEEP[i].far, t);
      }
    float flap = 62 - 44 * figure.pose.wings;
    Vec3 at = trunk.upright ? Vec3{trunk.half.x * .6f, -trunk.half.y * .55f, trunk.half.z * .45f}
                            : Vec3{trunk.half.x * .6f, trunk.half.y * .3f, trunk.half.z * .7f};
    for (float side : {1.0f, -1.0f}) {
      Frame root = trunk.frame.moved({at.x * side, at.y, at.z});
      if (side < 0) root = mirrored(root);
      // Mirrored frames turn the other way by themselves.
      root = root.turned(degrees(side * figure.facing > 0 ? far : near)).tilted(degrees(flap));
      grow(figure, root, kind->pieces, size, stuff.of(figure.is_far(side) ? WING_FAR : WING_GROUP));
    }
  }
}

}  // namespace

const std::vector<PartKind>& part_kinds(Wear wear) {
  static const std::vector<PartKind>* const TABLES[WEARS] = {
      &EARS_TABLE, &HORN_TABLE, &CREST_TABLE, &BACK_TABLE, &TAIL_TABLE, &COLLAR_TABLE, &WING_TABLE};
  return *TABLES[wear];
}

std::vector<std::string> part_names(Wear wear) {
  std::vector<std::string> names;
  for (const PartKind& kind : part_kinds(wear)) names.push_back(kind.name);
  return names;
}

float part_scale(const Look& look) {
  constexpr float BY_STAGE[] = {.82f, 1, 1.2f, 1.32f};
  return BY_STAGE[look.stage - 1];
}

bool has_stalks(const Look& look) {
  return look[HORNS] && std::string(HORN_TABLE[size_t(look[HORNS].kind)].name) == "stalk";
}

void grow(Figure& figure, const Frame& root, const std::vector<Piece>& pieces, float size,
          const Stuff& own) {
  for (const Piece& piece : pieces) {
    Stuff stuff = own;
    if (piece.colour) stuff.colour = piece.colour;
    if (piece.matter != FUR) stuff.matter = piece.matter;
    stuff.darker = uint8_t(stuff.darker + piece.darker);
    Frame frame = root.moved(piece.at * size);
    if (piece.side != 0) frame = frame.tilted(degrees(piece.side));
    if (piece.back != 0) frame = frame.bowed(degrees(-piece.back));
    Vec3 half = piece.size * size;
    switch (piece.kind) {
      case Piece::CARD: {
        float spin = degrees(piece.spin);
        CardForm form;
        // The inside of an ear shows from ahead only.
        if (piece.inner > 0 && !figure.from_behind()) {
          form.inner = piece.inner;
          form.inner_colour = figure.look[INNER] ? role(figure.look[INNER]) : piece.inner_colour;
          if (form.inner_colour == stuff.colour) form.inner_colour = ACCENT;
        }
        card(figure.relief, frame, {}, {0, 0, half.z},
             {half.x * std::cos(spin), half.x * std::sin(spin), 0}, piece.outline, stuff, form);
        break;
      }
      case Piece::BALL:
        ball(figure.relief, frame, {}, half, stuff);
        break;
      case Piece::STONE:
        stuff.cap = piece.inner_colour, stuff.cap_from = piece.inner;
        stone(figure.relief, frame, {}, half, piece.planes, stuff);
        break;
      case Piece::STROKE: {
        std::vector<Knot> knots = piece.knots;
        float thick = std::sqrt(size);  // long horns are not fat
        float unit = length(root.side);
        for (Knot& knot : knots) knot.at = knot.at * size, knot.r *= thick * unit;
        stroke(figure.relief, frame, knots, stuff);
        break;
      }
      case Piece::FEELER: {
        feeler(figure.relief, root, piece.at * size, half, stuff);
        break;
      }
      case Piece::EYEBALL: {
        Spot spot = ball(figure.relief, frame, {}, half, stuff);
        if (!figure.from_behind()) {
          int ahead = int(std::lround(figure.toward() * std::min(figure.away(), 60.0f) / 40));
          print(figure, spot.left + spot.w / 2 - 1 + ahead, spot.top + spot.h / 2 - 1,
                {"kk", "kk", "kk"}, false, stuff.group);
        }
        break;
      }
    }
  }
}

void dress(Figure& figure) {
  wear_on_trunk(figure);
  wear_on_skull(figure);
}
