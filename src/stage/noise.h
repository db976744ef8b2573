#pragma once

// Value noise, which places rocks, lakes and meadows.

#include <cmath>

#include "engine/maths.h"
#include "engine/random.h"

// One octave with a feature size of 1, in [0, 1).
inline double vnoise(double x, double y, int salt) {
  double left = std::floor(x), top = std::floor(y);
  int xi = int(left), yi = int(top);
  double fx = x - left, fy = y - top;
  double u = smooth(fx), v = smooth(fy);
  double a = hash_unit(xi, yi, salt), b = hash_unit(xi + 1, yi, salt);
  double c = hash_unit(xi, yi + 1, salt), d = hash_unit(xi + 1, yi + 1, salt);
  return (a + (b - a) * u) * (1 - v) + (c + (d - c) * u) * v;
}

// Several octaves.
inline double fbm(double x, double y, int salt) {
  return 0.65 * vnoise(x, y, salt) + 0.35 * vnoise(2.13 * x + 17, 2.13 * y - 9, salt + 1);
}
