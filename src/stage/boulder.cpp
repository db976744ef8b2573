/*
 * Shapes a stone as the lowest of many planes: a flat top, eight steep sides and five gentler
 * bevels. choose_planes derives their directions, distances and light from the seed, carve_boulder
 * finds the lowest plane at each pixel, and tone_of turns its light into a tone. A second pass
 * then brightens ridges, which needs all tones to its right and below to be set.
 */
#include "stage/boulder.h"

#include <cmath>
#include <utility>

#include "engine/random.h"

namespace {

struct Plane {
  double x, y, slope, far, light;
};

std::vector<Plane> choose_planes(int seed) {
  std::vector<Plane> planes = {{0, 0, 0, 0.62, 0.5}};
  // Angles are in quarter turns, without sines, which can differ between machines.
  auto add = [&](double turn, double slope, double far) {
    int quarter = int(turn);
    double part = turn - quarter, length = std::sqrt(part * part + (1 - part) * (1 - part));
    double x = (1 - part) / length, y = part / length;
    // Each round is a quarter turn, (x, y) to (-y, x): turn 1.5 starts as (0.71, 0.71) and ends as
    // (-0.71, 0.71).
    for (; quarter > 0; --quarter) x = -std::exchange(y, x);
    double light = (slope * (-0.4 * x - 0.53 * y) + 0.74) / std::sqrt(1 + slope * slope);
    planes.push_back({x, y, slope, far, light});
  };
  auto chance = [&](int i, int salt) { return hash_unit(i, seed, salt); };
  for (int i = 0; i < 8; ++i)
    add((i + 0.5 * chance(i, 61)) * 4 / 8, 2.4, 0.94 + 0.06 * chance(i, 62));
  for (int i = 0; i < 5; ++i)
    add((i + 0.6 * chance(i, 63)) * 4 / 5, 0.9, 1.0 + 0.15 * chance(i, 64));
  return planes;
}

int tone_of(const Plane& plane) {
  return plane.light > 0.8 ? 3 : plane.light > 0.42 ? 2 : plane.light > 0.05 ? 1 : 0;
}

}  // namespace

// The height at each point is the minimum of many random planes.
Boulder carve_boulder(int w, int h, int seed) {
  std::vector<Plane> planes = choose_planes(seed);
  Boulder boulder{w, h, std::vector<int8_t>(size_t(w * h), -1)};
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x) {
      double nx = (2 * x + 1.0) / w - 1, ny = (2 * y + 1.0) / h - 1, lowest = 9;
      for (const Plane& p : planes) {
        double high = p.slope == 0 ? p.far : p.slope * (p.far - p.x * nx - p.y * ny);
        if (high >= lowest) continue;
        lowest = high;
        boulder.tones[size_t(y * w + x)] = int8_t(tone_of(p));
      }
      // A plane falls to zero at the distance far from the centre, which gives the stone its
      // outline.
      if (lowest <= 0) boulder.tones[size_t(y * w + x)] = -1;
    }
  // Highlights ridges next to a darker facet.
  for (int y = 0; y < h; ++y)
    for (int x = 0; x < w; ++x) {
      int tone = boulder.at(x, y), right = boulder.at(x + 1, y), below = boulder.at(x, y + 1);
      // The pixels to the right and below are not raised yet, so no highlight causes another. The
      // outside, -1, doesn't count as darker.
      bool ridge = (right >= 0 && right < tone) || (below >= 0 && below < tone);
      if (ridge) ++boulder.tones[size_t(y * w + x)];
    }
  return boulder;
}
