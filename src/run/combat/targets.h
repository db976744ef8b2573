#pragma once

// Target selection: the nearest enemies, random ones, and the densest crowd.

#include <array>

#include "engine/maths.h"
#include "engine/pool.h"

struct Enemy;
struct Run;
class Struck;

// Null if none is within `reach`.
Enemy* nearest(Run& run, Vec2 at, float reach, const Struck* but_not = nullptr);

// Up to `most` of them, the nearest first.
struct Targets {
  std::array<Enemy*, 16> list{};
  int count = 0;

  Enemy* const* begin() const { return list.data(); }
  Enemy* const* end() const { return list.data() + count; }
  Enemy& operator[](int i) const { return *list[size_t(i)]; }
  bool empty() const { return count == 0; }
};
Targets nearest(Run& run, int most, Vec2 at, float reach);
Targets some(Run& run, int most, Vec2 at, float reach);  // random ones

// Where a burst of this radius hits the most enemies, or the fallback if there are none.
Vec2 densest(const Run& run, Vec2 at, float reach, float radius, Vec2 fallback);
