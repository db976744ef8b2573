/*
 * Remembers rectangles that are in use and looks for the nearest free spot for a new one. A caller
 * has to take() what it places, since find() does not reserve its result.
 */
#include "run/hud/free_space.h"

#include <algorithm>

namespace {

// Candidate positions along one axis: the nearest free place always touches the edge of something.
template <size_t CAPACITY>
struct Starts {
  std::array<float, CAPACITY> all;
  size_t count = 0;

  void add(float first, float second) {
    all[count++] = first;
    all[count++] = second;
  }
  std::span<const float> list() const { return {all.data(), count}; }
};

}  // namespace

void FreeSpace::take(const Rect& r) {
  // Rectangles without width are skipped, so an absent element can be passed as it is.
  if (r.w > 0 && count_ < MAX_TAKEN) taken_[count_++] = r;
}

bool FreeSpace::is_free(const Rect& place) const {
  const Rect r = place.grown(-0.1f);  // touching is allowed
  return r.x >= all_.x && r.y >= all_.y && r.right() <= all_.right() &&
         r.bottom() <= all_.bottom() &&
         std::none_of(taken().begin(), taken().end(),
                      [&](const Rect& other) { return other.meets(r); });
}

bool FreeSpace::is_taken(Vec2 at) const {
  return std::any_of(taken().begin(), taken().end(), [&](const Rect& r) { return r.has(at); });
}

std::optional<Rect> FreeSpace::find(const Rect& wish, float farthest) const {
  if (is_free(wish)) return wish;
  // Two entries each for the wish and the screen edges, plus two per taken rectangle, fill this
  // exactly; add() does not check.
  Starts<2 * MAX_TAKEN + 4> xs, ys;
  xs.add(wish.x, wish.x);
  ys.add(wish.y, wish.y);
  xs.add(all_.x, all_.right() - wish.w);
  ys.add(all_.y, all_.bottom() - wish.h);
  for (const Rect& r : taken()) {
    xs.add(r.x - wish.w, r.right());
    ys.add(r.y - wish.h, r.bottom());
  }
  std::optional<Rect> nearest;
  for (float x : xs.list())
    for (float y : ys.list()) {
      const Rect place{x, y, wish.w, wish.h};
      const float far = distance(place.at(), wish.at());
      // `farthest` shrinks to the best distance so far, which spares most is_free() calls. A 20 by
      // 20 wish at {10, 10} blocked by {0, 0, 25, 40} moves to {25, 10}, 15 away, rather than to
      // {10, 40}.
      if (far < farthest && is_free(place)) nearest = place, farthest = far;
    }
  return nearest;
}
