#pragma once

// Functions that make the pieces of body parts, for the tables in the files kinds_. Lengths are
// pixels on a creature of middle size. A piece extends upwards (z) from its root `at`; for paired
// parts, x points away from the body. `side` and `back` are angles in degrees by which it leans to
// that side and backwards.

#include <initializer_list>

#include "creatures/outlines.h"
#include "creatures/parts.h"

// A flat shape. `spin` turns it around its own length: with 90, its broad side is seen in profile.
inline Piece flat(Outline outline, Vec3 at, float side, float back, float half_width, float length,
                  uint8_t colour = NONE, float spin = 0) {
  Piece p;
  p.outline = outline, p.at = at, p.side = side, p.back = back;
  p.size = {half_width, 0, length};
  p.colour = colour, p.spin = spin;
  return p;
}
// Makes a piece point in this direction instead of using its angles.
inline Piece towards(Vec3 way, Piece p) {
  way = direction(way);
  p.side = std::atan2(way.x, way.z) * 180 / PI, p.back = std::asin(-way.y) * 180 / PI;
  return p;
}
// Gives it an inner part of another colour, as in ears. `share` is the size of that part.
inline Piece lined(Piece p, uint8_t colour, float share) {
  p.inner_colour = colour, p.inner = share;
  return p;
}
inline Piece shaded(Piece p, uint8_t by = 1) {
  p.darker = by;
  return p;
}
inline Piece burning(Vec3 at, float side, float back, float half_width, float length) {
  Piece p = flat(FLAME_SHAPE, at, side, back, half_width, length);
  p.matter = FLAME;
  return p;
}
inline Piece round(Vec3 at, Vec3 half, uint8_t colour = NONE) {
  Piece p;
  p.kind = Piece::BALL, p.at = at, p.size = half, p.colour = colour;
  return p;
}
inline Piece glowing(Vec3 at, float r) {
  Piece p = round(at, {r, r, r}, ACCENT);
  p.matter = FLAME;
  return p;
}
inline Piece eyeball(Vec3 at, float r) {
  Piece p = round(at, {r, r, r}, WHITE);
  p.kind = Piece::EYEBALL;
  return p;
}
inline Piece rock(std::span<const Plane> planes, Vec3 at, float side, float back, Vec3 half,
                  uint8_t colour = NONE) {
  Piece p;
  p.kind = Piece::STONE, p.planes = planes, p.at = at, p.side = side, p.back = back;
  p.size = half, p.colour = colour, p.matter = ROCK;
  return p;
}
inline Piece snowy(Piece p, float from) {
  p.inner_colour = WHITE, p.inner = from;
  return p;
}

struct Bend {  // a point of a curve, and half the thickness there
  float x, y, z, r;
};
inline Piece bent(std::initializer_list<Bend> curve, uint8_t colour = NONE) {
  Piece p;
  p.kind = Piece::STROKE, p.colour = colour;
  for (Bend b : curve) p.knots.push_back({{b.x, b.y, b.z}, b.r});
  return p;
}
inline Piece ring(float radius, float z, float r) {
  Piece p;
  p.kind = Piece::STROKE;
  for (int i = 0; i <= 8; ++i) {
    float a = TAU * float(i) / 8;
    p.knots.push_back({{radius * std::sin(a), radius * std::cos(a), z}, r});
  }
  return p;
}
// A dark line between two long feathers.
inline Piece quill(Vec3 from, Vec3 to) {
  return shaded(bent({{from.x, from.y, from.z, .5f}, {to.x, to.y, to.z, .5f}}), 2);
}
// A dark line, one pixel wide at any size.
inline Piece thread(Vec3 from, Vec3 to) {
  Piece p;
  p.kind = Piece::FEELER, p.at = from, p.size = to;
  return p;
}
// Petals in a circle that faces forward, with its centre `up` above the root. A `centre` of 0
// leaves the middle empty.
inline std::vector<Piece> around(int n, Outline outline, float radius, float up, float half_width,
                                 float length, uint8_t centre) {
  std::vector<Piece> pieces;
  for (int i = 0; i < n; ++i) {
    float a = 360 * float(i) / float(n), s = std::sin(degrees(a)), c = std::cos(degrees(a));
    pieces.push_back(
        flat(outline, {radius * s, .3f * c, radius * c + up}, a, 0, half_width, length));
  }
  if (centre) pieces.push_back(round({0, 1.2f, up}, {1.5f, 1.2f, 1.5f}, centre));
  return pieces;
}
