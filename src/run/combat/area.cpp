/*
 * Tells whether a point, with a margin of `extra`, lies in an attack's hitbox, and how far a point
 * is from a segment.
 */
#include "run/combat/area.h"

bool Area::has(Vec2 point, float extra) const {
  Vec2 way = point - at;
  switch (shape) {
    case disc:
      return length2(way) <= (reach + extra) * (reach + extra);
    case ring:
      return std::abs(length(way) - reach) <= width / 2 + extra;
    case strip: {
      Vec2 along = from_angle(angle);
      float far = dot(way, along);
      return far >= -extra && far <= reach + extra &&
             std::abs(way.y * along.x - way.x * along.y) <= width / 2 + extra;
    }
    case sector:
      // Wrapping the difference keeps a sector whole where angles jump by a full turn.
      return length2(way) <= (reach + extra) * (reach + extra) &&
             std::abs(wrap_angle(::angle(way) - angle)) <= std::min(width, TAU) / 2;
  }
  return false;
}

float distance_to_segment(Vec2 point, Vec2 from, Vec2 to) {
  Vec2 way = to - from;
  float whole = length2(way);
  // A segment without length would divide by zero, so its start is taken.
  float part = whole > 0 ? std::clamp(dot(point - from, way) / whole, 0.f, 1.f) : 0;
  return distance(point, from + way * part);
}
