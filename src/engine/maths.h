/*
 * Plain value types and functions without any shared state, so each result depends on the
 * arguments alone. The functions build on each other: `distance` on `length`, `length` on `dot`,
 * and mixing colours on mixing numbers.
 */
#pragma once

// Basic maths: points, rectangles, colours and common formulas.

#include <algorithm>
#include <cmath>
#include <cstdint>

constexpr float PI = 3.14159265358979f;
constexpr float TAU = 2 * PI;

struct Vec2 {
  float x = 0, y = 0;

  Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
  Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
  Vec2 operator*(float k) const { return {x * k, y * k}; }
  Vec2 operator/(float k) const { return {x / k, y / k}; }
  Vec2 operator-() const { return {-x, -y}; }
  Vec2& operator+=(Vec2 o) { return *this = *this + o; }
  Vec2& operator-=(Vec2 o) { return *this = *this - o; }
  Vec2& operator*=(float k) { return *this = *this * k; }
  bool operator==(const Vec2&) const = default;
};

inline float dot(Vec2 a, Vec2 b) {
  return a.x * b.x + a.y * b.y;
}
// Saves the square root where lengths are only compared; the limit must then be squared as well.
inline float length2(Vec2 v) {
  return dot(v, v);
}
inline float length(Vec2 v) {
  return std::sqrt(length2(v));
}
inline float distance2(Vec2 a, Vec2 b) {
  return length2(a - b);
}
inline float distance(Vec2 a, Vec2 b) {
  return length(a - b);
}
// From -PI to PI, and 0 for the zero vector.
inline float angle(Vec2 v) {
  return std::atan2(v.y, v.x);
}
inline Vec2 from_angle(float a) {
  return {std::cos(a), std::sin(a)};
}
// The zero vector has no direction and stays zero.
inline Vec2 direction(Vec2 v) {
  float l = length(v);
  return l > 0 ? v / l : Vec2{};
}

// `t` isn't limited: from 10 to 20, a `t` of 1.5 gives 25.
inline float mix(float a, float b, float t) {
  return a + (b - a) * t;
}
inline Vec2 mix(Vec2 a, Vec2 b, float t) {
  return a + (b - a) * t;
}
// Smoothstep: from 0 to 1 with a gentle start and end.
template <class Number>
constexpr Number smooth(Number part) {
  // Expects 0 to 1, where 0.25 gives about 0.16. Beyond that it runs away: 2 gives -4.
  return part * part * (3 - 2 * part);
}
// Stops at the target instead of passing it: from 9 toward 10 with a step of 3 gives 10. `step`
// must not be negative.
inline float toward(float value, float target, float step) {
  return value < target ? std::min(value + step, target) : std::max(value - step, target);
}
// Into (-PI, PI].
inline float wrap_angle(float a) {
  // The remainder keeps its sign and is smaller than a full turn, so one correction is enough: 4
  // becomes about -2.28.
  a = std::fmod(a, TAU);
  if (a > PI) return a - TAU;
  return a <= -PI ? a + TAU : a;
}

struct Rect {
  float x = 0, y = 0, w = 0, h = 0;

  float right() const { return x + w; }
  float bottom() const { return y + h; }
  Vec2 at() const { return {x, y}; }
  Vec2 size() const { return {w, h}; }
  Vec2 centre() const { return {x + w / 2, y + h / 2}; }
  // The right and bottom edges are outside, so a point on the border of two adjoining rectangles
  // is only in one.
  bool has(Vec2 p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < bottom(); }
  // Rectangles that merely touch don't meet.
  bool meets(const Rect& o) const {
    return x < o.right() && o.x < right() && y < o.bottom() && o.y < bottom();
  }
  Rect moved(Vec2 by) const { return {x + by.x, y + by.y, w, h}; }
  // A negative `by` shrinks it, and the size can fall below zero: a width of 3 grown by -2 is -1.
  Rect grown(float by) const { return {x - by, y - by, w + 2 * by, h + 2 * by}; }
  bool operator==(const Rect&) const = default;
};

// Components above 1 brighten a picture when used as a tint.
struct Colour {
  float r = 1, g = 1, b = 1, a = 1;

  constexpr Colour() = default;
  constexpr Colour(float red, float green, float blue, float alpha = 1)
      : r(red), g(green), b(blue), a(alpha) {}
  // Colour(0x6f8a4f) is #6f8a4f.
  constexpr explicit Colour(uint32_t rgb, float alpha = 1)
      : r(float(rgb >> 16 & 255) / 255),
        g(float(rgb >> 8 & 255) / 255),
        b(float(rgb & 255) / 255),
        a(alpha) {}
  // Replaces the alpha, while `faded` multiplies it: at alpha 0.5, `alpha(0.5)` stays 0.5 and
  // `faded(0.5)` gives 0.25.
  constexpr Colour alpha(float value) const { return {r, g, b, value}; }
  constexpr Colour faded(float k) const { return {r, g, b, a * k}; }
  constexpr bool operator==(const Colour&) const = default;
};

// Includes alpha.
inline Colour mix(Colour a, Colour b, float t) {
  return {mix(a.r, b.r, t), mix(a.g, b.g, t), mix(a.b, b.b, t), mix(a.a, b.a, t)};
}
