// Rocks: a convex solid cut by many planes. The lowest plane wins each pixel, and each facet has
// one tone, which is what makes a rock look like one.

#include "engine/random.h"
#include "things/ops.h"

namespace {

struct Facet {
  double x, y, z;  // height = z - x * across - y * down, in half sizes
  double light;
};

Facet cut_facet(double turn, double distance, double slope, Random& random) {
  double x = slope * std::cos(turn), y = slope * std::sin(turn);
  double length = std::sqrt(x * x + y * y + 1);
  return {x, y, slope * distance, light_on(x, y, 1) / length + random.range(-0.08f, 0.08f)};
}

std::vector<Facet> cut_rock(double width, Random& random) {
  std::vector<Facet> facets;
  auto ring = [&](int count, float near, float far, float flat, float steep) {
    double start = random.range(0, TAU);
    for (int i = 0; i < count; ++i) {
      double turn = start + TAU * (i + random.range(-0.22f, 0.22f)) / count;
      double distance = random.range(near, far), slope = random.range(flat, steep);
      facets.push_back(cut_facet(turn, distance, slope, random));
    }
  };
  ring(random.between(7, 8), 0.94f, 1.0f, 2.4f, 2.4f);
  ring(random.between(5, 7), 1.0f, 1.2f, 0.8f, 1.2f);
  if (width > 26) ring(3, 1.15f, 1.4f, 0.35f, 0.5f);
  facets.push_back({0, 0, 0.62, 0.6});  // the top is base, not light: the sun shines on its edge
  return facets;
}

Tone tone_of(double light) {
  if (light > 0.90) return Tone::light;
  if (light > 0.56) return Tone::base;
  return light > 0.12 ? Tone::shade : Tone::deep;
}

}  // namespace

// rock slate 12,40 20x16 seed=3: left upper corner and size.
void paint_rock(const Painting& p) {
  const Material* of = p.material();
  Vec2 at = p.point(), size = p.line.size();
  Random random(uint64_t(p.line.whole("seed", 1, 0, 1000)));
  std::vector<Facet> facets = cut_rock(size.x, random);

  int w = int(size.x), h = int(size.y);
  std::vector<int> won(size_t(w * h), -1);
  auto facet_at = [&](int x, int y) {
    return x < 0 || y < 0 || x >= w || y >= h ? -1 : won[size_t(y * w + x)];
  };
  for (int y = 0; y < h; ++y) {
    for (int x = 0; x < w; ++x) {
      double across = (x + 0.5) * 2 / w - 1, down = (y + 0.5) * 2 / h - 1, lowest = 9;
      for (size_t i = 0; i < facets.size(); ++i) {
        double height = facets[i].z - facets[i].x * across - facets[i].y * down;
        if (height >= lowest) continue;
        lowest = height;
        won[size_t(y * w + x)] = int(i);
      }
      if (lowest <= 0) won[size_t(y * w + x)] = -1;
    }
  }
  for (int y = 0; y < h; ++y) {
    for (int x = 0; x < w; ++x) {
      int facet = facet_at(x, y);
      if (facet < 0) continue;
      Cell cell{of, tone_of(facets[size_t(facet)].light)};
      auto falls_off = [&](int next) {
        return next >= 0 && next != facet &&
               facets[size_t(next)].light < facets[size_t(facet)].light - 0.15;
      };
      bool rim = y < h / 2 && (facet_at(x, y - 1) < 0 || facet_at(x - 1, y) < 0);
      if (rim || falls_off(facet_at(x + 1, y)) || falls_off(facet_at(x, y + 1)))
        cell = lighter(cell);
      if (facet_at(x, y + 2) < 0 && y > h / 2) cell = darker(cell);
      p.part.set(int(at.x) + x, int(at.y) + y, cell);
    }
  }
}
