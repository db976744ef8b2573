// Rocks: a convex solid cut by many planes. The lowest plane wins each pixel, and each facet has
// one tone, which is what makes a rock look like one. Walls are heaps of them.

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

// With its left upper corner there.
void draw_rock(Paper& part, const Material* of, int left, int top, int w, int h, Random& random) {
  std::vector<Facet> facets = cut_rock(w, random);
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
      part.set(left + x, top + y, cell);
    }
  }
}

// It hangs over the upper edge of what is painted, in ragged tongues.
void grow_moss(Paper& part, const Material* moss, Random& random) {
  int from = random.between(0, part.w / 2), to = from + random.between(7, 13);
  for (int x = from; x < std::min(to, part.w); ++x) {
    int top = 0;
    while (top < part.h && !part.get(x, top)) ++top;
    int deep = random.between(1, x == from || x == to - 1 ? 1 : 4);
    for (int y = top; y < top + deep && part.get(x, y); ++y)
      part.set(x, y, {moss, y == top ? Tone::light : y == top + 3 ? Tone::shade : Tone::base});
  }
}

}  // namespace

// rock slate 12,40 20x16 seed=3: left upper corner and size.
void paint_rock(const Painting& p) {
  const Material* of = p.material();
  Vec2 at = p.point(), size = p.line.size();
  Random random(uint64_t(p.line.whole("seed", 1, 0, 1000)));
  draw_rock(p.part, of, int(at.x), int(at.y), int(size.x), int(size.y), random);
}

// rocks slate 0,0 90,0 90,40 0,40 wide=34 high=26 seed=3 some=granite moss=moss: a wall of rocks
// whose feet stand between the corners, from the back to the front. Some are of other stone.
void paint_rocks(const Painting& p) {
  const Material* of = p.material();
  std::vector<Vec2> corners = p.corners();
  double wide = p.line.number("wide", 34, 6, 100), high = p.line.number("high", 26, 6, 100);
  Random random(uint64_t(p.line.whole("seed", 1, 0, 1000)));
  auto other = [&](const char* name) {
    std::string material = p.line.option(name, "");
    return material.empty() ? nullptr : p.recipes.material(p.line, material);
  };
  const Material *some = other("some"), *moss = other("moss");
  constexpr float OTHER_STONE_CHANCE = 0.2f, MOSS_CHANCE = 0.4f, GREAT_ROCK_CHANCE = 0.12f;

  float left = corners[0].x, lowest = 0;
  for (Vec2 corner : corners) {
    left = std::min(left, corner.x);
    lowest = std::max(lowest, corner.y);
  }
  for (int row = int(lowest / high * 2); row >= 0; --row) {
    double foot = lowest - 0.5 - row * high / 2;
    for (double x = left + wide * (row % 2 ? 0.4 : 0.1); x < p.part.w + wide; x += wide * 0.7) {
      Vec2 at{float(x + wide * random.range(-0.12f, 0.12f)), float(foot)};
      float grown = random.range(0.8f, 1.2f) * (random.chance(GREAT_ROCK_CHANCE) ? 1.5f : 1);
      uint64_t shape = uint64_t(random.between(0, 1 << 20));
      if (!is_between(corners, at)) continue;
      Random own(shape);  // so that a rock stays as it is when the wall grows
      int w = int(wide * double(grown)), h = int(high * double(grown));
      Paper rock(w + 2, h + 2);
      draw_rock(rock, some && own.chance(OTHER_STONE_CHANCE) ? some : of, 1, 1, w, h, own);
      if (moss && own.chance(MOSS_CHANCE)) grow_moss(rock, moss, own);
      lay(p.part, rock, int(at.x) - w / 2 - 1, int(at.y) - h - 1, {Edge::dark});
    }
  }
}

// spire slate 20,40 12x38: a stone that grew drop by drop. The middle of its foot and its size.
void paint_spire(const Painting& p) {
  const Material* of = p.material();
  Vec2 foot = p.point(), size = p.line.size();
  for (int y = 0; y < int(size.y); ++y) {
    float up = float(y) / size.y, ring = std::fmod(float(y), 6.f);
    float half = size.x / 2 * (1 - std::pow(up, 1.3f)) + 0.6f + (ring < 2 ? 0.6f : 0);
    for (int x = int(std::ceil(-half)); x <= int(half); ++x) {
      float across = float(x) / half;
      Cell cell{of, across < -0.35f ? Tone::light : across < 0.2f ? Tone::base : Tone::shade};
      if (ring < 1) cell = darker(cell);
      if (across > 0.7f || y < 2) cell = darker(cell);
      p.part.set(int(foot.x) + x, int(foot.y) - 1 - y, cell);
    }
  }
}

// crystal sky 20,40 10x34 lean=3: the middle of its foot, width and length, and how far its tip
// leans to the right.
void paint_crystal(const Painting& p) {
  const Material* of = p.material();
  Vec2 foot = p.point(), size = p.line.size();
  Vec2 tip = foot + Vec2{float(p.line.number("lean", 0, -100, 100)), -size.y};
  Vec2 along = direction(tip - foot), side{-along.y, along.x};  // to the right
  constexpr float SHOULDER = 0.72f, RIDGE = 0.12f;  // shares of its length and half its width
  for (int y = 0; y < p.part.h; ++y) {
    for (int x = 0; x < p.part.w; ++x) {
      Vec2 from = Vec2{float(x), float(y)} - foot;
      float up = dot(from, along) / length(tip - foot), off = dot(from, side) / size.x * 2;
      float half = up < SHOULDER ? 1 : (1 - up) / (1 - SHOULDER);
      if (up < 0 || up > 1 || std::abs(off) > half) continue;
      Tone tone = off < RIDGE * half ? Tone::light : off < 0.55f * half ? Tone::base : Tone::shade;
      if (std::abs(off - RIDGE) < 1 / size.x) tone = Tone::glint;
      if (off < -half + 2 / size.x) tone = Tone::base;
      Cell cell{of, tone};
      p.part.set(x, y, up < 0.12f ? darker(darker(cell)) : up < 0.25f ? darker(cell) : cell);
    }
  }
}

// slabs flagstone 0,0 200x150 size=23 some=granite: a floor of natural stones.
void paint_slabs(const Painting& p) {
  const Material* of = p.material();
  Vec2 at = p.point(), area = p.line.size();
  float size = float(p.line.number("size", 23, 6, 100));
  int seed = p.line.whole("seed", 1, 0, 1000);
  std::string second = p.line.option("some", "");
  const Material* some = second.empty() ? of : p.recipes.material(p.line, second);
  constexpr float JOINT_WIDTH = 0.7f, OTHER_STONE_CHANCE = 0.2f;

  for (int y = 0; y < int(area.y); ++y) {
    for (int x = 0; x < int(area.x); ++x) {
      Vec2 here{float(x), float(y)}, near, next;
      float nearest = 1e9f, second_nearest = 1e9f;
      int column = int(float(x) / size), row = int(float(y) / size);
      bool is_other = false;
      for (int j = row - 2; j <= row + 2; ++j) {
        for (int i = column - 2; i <= column + 2; ++i) {
          auto jitter = [&](int salt) { return float(hash_unit(i, j, seed + salt)) * 0.7f; };
          Vec2 middle{(float(i) + 0.15f + jitter(0) + (j & 1 ? 0.4f : 0)) * size,
                      (float(j) + 0.15f + jitter(1)) * size};
          float far = distance2(here, middle);
          if (far < nearest) {
            second_nearest = nearest, next = near;
            nearest = far, near = middle;
            is_other = hash_unit(i, j, seed + 2) < double(OTHER_STONE_CHANCE);
          } else if (far < second_nearest) {
            second_nearest = far, next = middle;
          }
        }
      }
      Vec2 away = next - near;
      float to_border = (second_nearest - nearest) / (2 * length(away));
      Tone tone = to_border < JOINT_WIDTH                              ? Tone::deep
                  : to_border < JOINT_WIDTH + 1 && away.x + away.y < 0 ? Tone::light
                  : to_border < JOINT_WIDTH + 1                        ? Tone::shade
                                                                       : Tone::base;
      p.part.set(int(at.x) + x, int(at.y) + y, {is_other ? some : of, tone});
    }
  }
}
