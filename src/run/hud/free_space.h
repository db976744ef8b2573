#pragma once

// Keeps arrows and texts on the screen from overlapping: each new one is moved to the nearest free
// place.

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
  // The nearest free place of this size, at most `farthest` away.
  std::optional<Rect> find(const Rect& wish, float farthest) const;

 private:
  static constexpr size_t MAX_TAKEN = 40;  // later ones may overlap
  std::span<const Rect> taken() const { return {taken_.data(), count_}; }

  Rect all_;
  std::array<Rect, MAX_TAKEN> taken_;
  size_t count_ = 0;
};
