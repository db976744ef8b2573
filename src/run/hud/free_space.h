#pragma once

// Which parts of the screen are taken. Whatever is placed later moves aside, by as little as
// possible, so that no arrow or text covers another.

#include <array>
#include <optional>
#include <span>

#include "engine/maths.h"

class FreeSpace {
 public:
  explicit FreeSpace(const Rect& all) : all_(all) {}

  void take(const Rect& r);
  bool is_free(const Rect& place) const;
  bool is_taken(Vec2 at) const;
  // The nearest free place of this size, no farther away than that.
  std::optional<Rect> find(const Rect& wish, float farthest) const;

 private:
  static constexpr size_t MOST = 40;  // what comes after them may be covered
  std::span<const Rect> taken() const { return {taken_.data(), count_}; }

  Rect all_;
  std::array<Rect, MOST> taken_;
  size_t count_ = 0;
};
