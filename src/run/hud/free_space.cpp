#include "run/hud/free_space.h"

bool FreeSpace::is_free(const Rect& place) const {
  const Rect r = place.grown(-0.1f);  // what only touches has room
  return r.x >= all_.x && r.y >= all_.y && r.right() <= all_.right() &&
         r.bottom() <= all_.bottom() &&
         std::none_of(taken_.begin(), taken_.end(),
                      [&](const Rect& other) { return other.meets(r); });
}

bool FreeSpace::is_taken(Vec2 at) const {
  return std::any_of(taken_.begin(), taken_.end(), [&](const Rect& r) { return r.has(at); });
}

std::optional<Rect> FreeSpace::find(const Rect& wish, float farthest) const {
  if (is_free(wish)) return wish;
  // The nearest one touches the edge of something on at least one side.
  std::vector<float> xs{wish.x, all_.x, all_.right() - wish.w},
      ys{wish.y, all_.y, all_.bottom() - wish.h};
  for (const Rect& r : taken_) {
    xs.insert(xs.end(), {r.x - wish.w, r.right()});
    ys.insert(ys.end(), {r.y - wish.h, r.bottom()});
  }
  std::optional<Rect> nearest;
  for (float x : xs)
    for (float y : ys) {
      const Rect place{x, y, wish.w, wish.h};
      const float far = distance(place.at(), wish.at());
      if (far < farthest && is_free(place)) nearest = place, farthest = far;
    }
  return nearest;
}
