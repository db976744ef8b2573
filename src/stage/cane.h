#pragma once

// A thorny cane: it rises from its foot toward a point in the air, which it never reaches, and
// bends down again.

#include <cmath>

struct Cane {
  double foot, down;       // pixels from the left, and nearer to the viewer than others
  double over, over_high;  // the point in the air
  double end, end_high;
};

// Calls for places along it: act(number, x, y). `ground` is the row of the feet.
template <class Act>
void follow(const Cane& cane, int ground, int steps, Act act) {
  for (int i = 0; i <= steps; ++i) {
    double k = double(i) / steps, start = (1 - k) * (1 - k), middle = 2 * k * (1 - k), end = k * k;
    double high = middle * cane.over_high + end * cane.end_high;
    act(i, int(std::round(start * cane.foot + middle * cane.over + end * cane.end)),
        ground + int(cane.down) - int(std::round(high)));
  }
}
