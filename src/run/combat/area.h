#pragma once

// The hitboxes of attacks: discs, rings, strips and sectors, and whether a body stands in one. All
// sizes are world pixels.

#include "engine/maths.h"

struct Area {
  enum Shape : uint8_t {
    disc,    // everything up to `reach` from `at`
    ring,    // a band of `width`, its middle at `reach`
    strip,   // from `at` along `angle`, `reach` long and `width` across
    sector,  // a disc of which only `width` radians around `angle` count
  };
  Shape shape = disc;
  Vec2 at;
  float reach = 0;
  float angle = 0, width = 0;

  bool has(Vec2 point, float extra) const;
};

inline Area disc(Vec2 at, float radius) {
  return {Area::disc, at, radius};
}
inline Area ring(Vec2 at, float radius, float width) {
  return {Area::ring, at, radius, 0, width};
}
inline Area strip(Vec2 from, float angle, float length, float width) {
  return {Area::strip, from, length, angle, width};
}
inline Area sector(Vec2 at, float angle, float radius, float full_angle) {
  return {Area::sector, at, radius, angle, full_angle};
}

float distance_to_segment(Vec2 point, Vec2 from, Vec2 to);
