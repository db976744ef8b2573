#pragma once

// 3D vectors and frames. On a creature, x points to its side, y forward and z up; its feet are at
// z = 0, and one unit is a pixel. Once it has been turned into its direction, x points to the right
// of the screen and y towards the viewer.

#include "engine/maths.h"

struct Vec3 {
  float x = 0, y = 0, z = 0;

  Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
  Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
  Vec3 operator*(float k) const { return {x * k, y * k, z * k}; }
  Vec3 operator-() const { return {-x, -y, -z}; }
};

inline float dot(Vec3 a, Vec3 b) {
  return a.x * b.x + a.y * b.y + a.z * b.z;
}
inline float length(Vec3 v) {
  return std::sqrt(dot(v, v));
}
inline Vec3 cross(Vec3 a, Vec3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline Vec3 direction(Vec3 v) {
  float l = length(v);
  return l > 1e-6f ? v * (1 / l) : Vec3{};
}
inline Vec3 mix(Vec3 a, Vec3 b, float t) {
  return a + (b - a) * t;
}
inline float degrees(float d) {
  return d * PI / 180;
}

// A coordinate system that moves with a part of the body. `snap` moves it onto whole pixels of the
// screen, so that what is attached to it never shimmers.
struct Frame {
  Vec3 at, side{1, 0, 0}, ahead{0, 1, 0}, up{0, 0, 1};
  Vec2 snap;

  Vec3 way(Vec3 v) const { return side * v.x + ahead * v.y + up * v.z; }
  Vec3 place(Vec3 v) const { return at + way(v); }

  Frame moved(Vec3 by) const {
    Frame f = *this;
    f.at = place(by);
    return f;
  }
  Frame turned(float angle) const {  // forward turns towards +x
    float c = std::cos(angle), s = std::sin(angle);
    Frame f = *this;
    f.side = side * c - ahead * s;
    f.ahead = side * s + ahead * c;
    return f;
  }
  Frame bowed(float angle) const {  // the front goes down
    float c = std::cos(angle), s = std::sin(angle);
    Frame f = *this;
    f.ahead = ahead * c - up * s;
    f.up = ahead * s + up * c;
    return f;
  }
  Frame tilted(float angle) const {  // the top leans towards +x
    float c = std::cos(angle), s = std::sin(angle);
    Frame f = *this;
    f.side = side * c - up * s;
    f.up = side * s + up * c;
    return f;
  }
  Frame unstretched() const {
    Frame f = *this;
    f.side = direction(side), f.ahead = direction(ahead), f.up = direction(up);
    return f;
  }
  Frame stretched(Vec3 by) const {
    Frame f = *this;
    f.side = side * by.x, f.ahead = ahead * by.y, f.up = up * by.z;
    return f;
  }
};
