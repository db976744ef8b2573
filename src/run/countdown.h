#pragma once

#include <algorithm>

// Most clocks of a run hold the seconds that are left, and stop at 0.
inline void run_out(float& clock, float dt) {
  clock = std::max(0.f, clock - dt);
}
