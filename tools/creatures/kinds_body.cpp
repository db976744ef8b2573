#include "creatures/pieces.h"

namespace {

// Every other feather lies deeper, and each ends in an eye.
std::vector<Piece> eye_fan() {
  std::vector<Piece> fan;
  int turn = 0;
  for (float a : {-78.f, 78.f, -52.f, 52.f, -26.f, 26.f, 0.f}) {
    float s = std::sin(degrees(a)), c = std::cos(degrees(a));
    fan.push_back(shaded(flat(FEATHER, {0, -1, 0}, a, 6, 2, 11), uint8_t(turn++ / 2 % 2)));
    fan.push_back(round({9 * s, -1.4f, 9 * c}, {1.3f, .8f, 1.3f}, HORN));
  }
  return fan;
}

// A disc with rays that stands behind the shoulders.
std::vector<Piece> sun() {
  constexpr float UP = 3;
  std::vector<Piece> pieces;
  for (Piece ray : around(12, SPIKE, 6.6f, UP, 1.6f, 4.6f, NONE)) {
    ray.at.y = -3.4f;
    pieces.push_back(pieces.size() % 2 ? shaded(ray) : ray);
  }
  pieces.push_back(round({0, -3, UP}, {7.4f, 1, 7.4f}));
  pieces.push_back(round({0, -3, UP}, {5, 2, 5}, HORN));
  return pieces;
}

// A toothed wheel that stands behind the shoulders.
std::vector<Piece> cogwheel() {
  constexpr float UP = 4, RADIUS = 6.4f, BACK = -3;
  std::vector<Piece> pieces;
  for (Piece tooth : around(10, PLATE, RADIUS, UP, 1.5f, 2.6f, NONE)) {
    tooth.at.y = BACK;
    pieces.push_back(tooth);
  }
  Piece rim = bent({});
  for (int i = 0; i <= 12; i++) {
    float a = TAU * float(i) / 12;
    rim.knots.push_back({{RADIUS * std::sin(a), BACK, UP + RADIUS * std::cos(a)}, 1.3f});
  }
  pieces.push_back(rim);
  for (float a : {0.f, 60.f, 120.f}) {
    float s = RADIUS * std::sin(degrees(a)), c = RADIUS * std::cos(degrees(a));
    pieces.push_back(shaded(bent({{-s, BACK, UP - c, .8f}, {s, BACK, UP + c, .8f}})));
  }
  pieces.push_back(round({0, BACK, UP}, {1.9f, 1.2f, 1.9f}, HORN));
  return pieces;
}

// Walls, a keep and two towers with pointed roofs.
std::vector<Piece> castle() {
  std::vector<Piece> pieces = {rock(CUBE, {0, -.1f, .9f}, 0, 0, {1.1f, .9f, .5f})};
  auto tower = [&](Vec3 foot, float width, float height) {
    pieces.push_back(rock(CUBE, foot + Vec3{0, 0, height}, 0, 0, {width, width * .9f, height}));
    pieces.push_back(round(foot + Vec3{0, 0, 2 * height}, {width * 1.2f, width, .12f}, HORN));
    pieces.push_back(flat(TRIANGLE, foot + Vec3{0, 0, 2 * height}, 0, 0, width * 1.1f, .9f, HORN));
  };
  tower({0, -.3f, 1}, .42f, .62f);
  for (float side : {-1.f, 1.f}) tower({side * .86f, .2f, .8f}, .32f, .42f);
  return pieces;
}

// A dome of cloth in two colours with a pennon.
std::vector<Piece> tent() {
  std::vector<Piece> pieces = {round({0, -.1f, 1.0f}, {1.12f, .9f, 1.1f})};
  for (float a : {0.f, 60.f, 120.f, 180.f, 240.f, 300.f}) {
    float s = std::sin(degrees(a)), c = std::cos(degrees(a));
    pieces.push_back(bent({{0, -.1f, 2.06f, .1f},
                           {.66f * s, -.1f + .54f * c, 1.84f, .16f},
                           {1.04f * s, -.1f + .84f * c, 1.34f, .2f},
                           {1.12f * s, -.1f + .9f * c, .8f, .22f}},
                          SECOND));
  }
  pieces.push_back(bent({{0, -.1f, 2, .1f}, {0, -.1f, 2.7f, .1f}}, HORN));
  pieces.push_back(flat(TRIANGLE, {.05f, -.1f, 2.62f}, 90, 0, .2f, .62f));
  return pieces;
}

}  // namespace

const std::vector<PartKind> BACK_KINDS = {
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
     {.fits = true},
     {rock(CUBE, {0, -.1f, .9f}, 0, 0, {1.16f, .96f, .5f}),
      shaded(rock(CUBE, {0, -.1f, 1.36f}, 0, 0, {.92f, .78f, .12f}), 2),
      rock(CUBE, {0, -.1f, 1.66f}, 0, 0, {.84f, .7f, .4f}),
      shaded(rock(CUBE, {0, -.1f, 2.04f}, 0, 0, {.58f, .5f, .12f}), 2),
      rock(CUBE, {0, -.1f, 2.34f}, 0, 0, {.5f, .42f, .4f}),
      round({0, -.1f, 2.68f}, {.54f, .42f, .14f}, GRASS),
      round({.84f, .1f, 1.3f}, {.26f, .4f, .14f}, GRASS),
      round({-.62f, -.3f, 2.0f}, {.24f, .3f, .14f}, GRASS)}},
    {"tent", {.fits = true}, tent()},
    {"sun", {.open = true}, sun()},
    {"moon", {.open = true}, {flat(CRESCENT, {0, -3, -2}, 0, 4, 9, 14)}},
    {"cogwheel", {.open = true}, cogwheel()},
    {"castle", {.fits = true}, castle()},
    {"wave",
     {.fits = true},
     {shaded(flat(BREAKER, {0, -.2f, .3f}, 0, 4, 1.25f, 2.3f, NONE, 90)),
      flat(BREAKER, {0, .1f, .3f}, 0, 0, 1.1f, 1.7f, NONE, 90),
      round({0, .9f, 1.9f}, {.3f, .24f, .26f}, WHITE),
      round({0, .5f, 2.5f}, {.3f, .24f, .22f}, WHITE)}},
    {"reef",
     {.fits = true},
     {bent({{-.5f, .3f, .6f, .26f}, {-.7f, .3f, 1.7f, .22f}, {-1.3f, .3f, 2.6f, .18f}}),
      bent({{-.66f, .3f, 1.6f, .2f}, {-.2f, .3f, 2.7f, .18f}}),
      bent({{.5f, -.3f, .6f, .26f}, {.5f, -.3f, 2.1f, .22f}, {1.1f, -.3f, 3.3f, .18f}}, HORN),
      bent({{.5f, -.3f, 1.9f, .2f}, {0, -.3f, 3.1f, .18f}}, HORN),
      round({0, .3f, 1}, {.5f, .4f, .4f}, SECOND), round({.1f, -.8f, .9f}, {.5f, .4f, .46f}),
      round({.9f, .3f, .7f}, {.36f, .3f, .36f}, SECOND)}},
    {"volcano",
     {.fits = true},
     {rock(PEAK, {0, -.1f, .95f}, 0, 0, {1.3f, 1.15f, 1.5f}, HORN),
      burning({0, -.1f, 1.75f}, 0, 0, .62f, 1.3f),
      bent({{.1f, .2f, 1.9f, .16f}, {.3f, .62f, 1.3f, .14f}, {.2f, .84f, .8f, .12f}}),
      bent({{-.2f, .2f, 1.9f, .16f}, {-.6f, .4f, 1.2f, .13f}})}},
    {"isle",
     {.fits = true},
     {round({0, 0, .78f}, {1.1f, .86f, .46f}, EARTH),
      round({0, 0, 1.05f}, {1.06f, .82f, .42f}, GRASS),
      bent({{.1f, .1f, 1.2f, .17f}, {.1f, .1f, 2.0f, .14f}}, EARTH),
      round({.1f, .1f, 2.55f}, {.62f, .46f, .72f}), round({.1f, .1f, 3.15f}, {.4f, .3f, .46f}),
      round({-.6f, -.3f, 1.55f}, {.34f, .26f, .34f})}},
    {"peak",
     {.fits = true},
     {snowy(rock(PEAK, {0, -.2f, 1.0f}, 0, 0, {1.15f, 1.0f, 1.7f}), .18f),
      snowy(rock(PEAK, {.85f, .15f, .6f}, 5, 0, {.8f, .75f, 1.1f}), .3f),
      snowy(rock(PEAK, {-.85f, .1f, .7f}, -5, 0, {.8f, .75f, 1.25f}), .25f)}},
};

// Tails grow backwards (-y) and up.
const std::vector<PartKind> TAIL_KINDS = {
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

const std::vector<PartKind> COLLAR_KINDS = {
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
const std::vector<PartKind> WING_KINDS = {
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
    {"shards",
     {},
     {rock(SHARD, {.5f, 0, 4.5f}, -16, 0, {1.7f, 1.2f, 5}),
      rock(SHARD, {4, 0, 4}, 22, 0, {1.5f, 1.1f, 4}),
      rock(SHARD, {5.5f, 0, .6f}, 62, 0, {1.2f, 1, 3})}},
    {"small",
     {},
     {flat(BIRD_WING, {}, 0, 0, 3.2f, 7), flat(BIRD_WING, {-.3f, .3f, 0}, 0, 0, 2.2f, 3.6f, MAIN)}},
};
