#pragma once

// What is taken on the screen. Whoever comes later moves aside, by as little as possible, so that
// nothing that points or tells covers anything else.

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/maths.h"

class FreeSpace {
 public:
  explicit FreeSpace(const Rect& all) : all_(all) {}

  void take(const Rect& r) {
    if (r.w > 0) taken_.push_back(r);
  }
  bool is_free(const Rect& place) const;
  bool is_taken(Vec2 at) const;
  // The nearest free place of this size, no farther away than that.
  std::optional<Rect> find(const Rect& wish, float farthest) const;

 private:
  Rect all_;
  std::vector<Rect> taken_;
};
