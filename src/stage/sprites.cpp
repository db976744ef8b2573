#include "stage/sprites.h"

#include <cmath>
#include <utility>
#include <vector>

#include "engine/random.h"

void outline(Pixels& picture, Rgba colour) {
  std::vector<size_t> edge;
  for (int y = 0; y < picture.h; ++y)
    for (int x = 0; x < picture.w; ++x)
      if (!picture.at(x, y).a && (picture.get(x + 1, y).a || picture.get(x - 1, y).a ||
                                  picture.get(x, y + 1).a || picture.get(x, y - 1).a))
        edge.push_back(size_t(y * picture.w + x));
  for (size_t i : edge) picture.data[i] = colour;
}

namespace {

// Dark, and tinted by what it surrounds.
Rgba outline_of(Rgba darkest, double k) {
  return packed(shade(colour_of(darkest), k));
}

int rounded(double v) {
  return int(std::round(v));
}

struct Blade {
  int foot, down, height;  // `down` pixels nearer to the viewer than the hindmost
  double lean;
  bool back;
};

void paint_blade(Pixels& to, const Blade& blade, const std::array<Rgba, 3>& grass) {
  int foot = to.h - 5 + blade.down;
  for (int i = 0; i <= blade.height; ++i) {
    double k = double(i) / blade.height;
    int x = blade.foot + rounded(blade.lean * k * k), y = foot - i;
    size_t tone = blade.back ? k > 0.6 : k > 0.7 ? 2 : k > 0.2 ? 1 : 0;
    to.set(x, y, grass[tone]);
    if (k < 0.6) to.set(x + 1, y, grass[0]);
  }
}

}  // namespace

// A rock is what many planes leave of a block: the lowest one at each place is what is seen.
Pixels paint_rock(const BiomePalette& colours, int look) {
  struct Plane {
    double x, y, slope, far, light;
  };
  std::vector<Plane> planes = {{0, 0, 0, 0.62, 0.5}};
  // Turns are counted in quarters; no sine, which may differ from machine to machine.
  auto add = [&](double turn, double slope, double far) {
    int quarter = int(turn);
    double part = turn - quarter, length = std::sqrt(part * part + (1 - part) * (1 - part));
    double x = (1 - part) / length, y = part / length;
    for (; quarter > 0; --quarter) x = -std::exchange(y, x);
    double light = (slope * (-0.4 * x - 0.53 * y) + 0.74) / std::sqrt(1 + slope * slope);
    planes.push_back({x, y, slope, far, light});
  };
  auto chance = [&](int i, int salt) { return hash_unit(i, look, salt); };
  for (int i = 0; i < 8; ++i)
    add((i + 0.5 * chance(i, 61)) * 4 / 8, 2.4, 0.94 + 0.06 * chance(i, 62));
  for (int i = 0; i < 5; ++i)
    add((i + 0.6 * chance(i, 63)) * 4 / 5, 0.9, 1.0 + 0.15 * chance(i, 64));

  Pixels rock(22, 17);
  const std::array<Rgba, 5> tones = {packed(shade(colour_of(colours.rock[0]), -0.3)),
                                     colours.rock[0], colours.rock[1], colours.rock[2],
                                     packed(shade(colour_of(colours.rock[2]), 0.4))};
  std::vector<int> facet(rock.data.size(), -1);
  for (int y = 1; y < rock.h - 1; ++y)
    for (int x = 1; x < rock.w - 1; ++x) {
      double nx = (x - 10.5) / 10, ny = (y - 8) / 7.6, lowest = 9;
      for (size_t i = 0; i < planes.size(); ++i) {
        const Plane& p = planes[i];
        double high = i == 0 ? p.far : p.slope * (p.far - p.x * nx - p.y * ny);
        if (high >= lowest) continue;
        lowest = high;
        facet[size_t(y * rock.w + x)] = int(i);
      }
      if (lowest <= 0) facet[size_t(y * rock.w + x)] = -1;
    }
  for (int y = 1; y < rock.h - 1; ++y)
    for (int x = 1; x < rock.w - 1; ++x) {
      size_t at = size_t(y * rock.w + x);
      if (facet[at] < 0) continue;
      auto tone_of = [&](int i) {
        double light = planes[size_t(i)].light;
        return light > 0.8 ? 3 : light > 0.42 ? 2 : light > 0.05 ? 1 : 0;
      };
      int tone = tone_of(facet[at]);
      int right = facet[at + 1], below = facet[at + size_t(rock.w)];
      bool ridge = (right >= 0 && tone_of(right) < tone) || (below >= 0 && tone_of(below) < tone);
      rock.data[at] = tones[size_t(tone + (ridge && tone > 0))];
    }
  struct Dot {
    int x, y;
  };
  if (look == 1)
    for (Dot d : {Dot{12, 3}, {12, 4}, {11, 5}, {12, 6}, {12, 7}, {13, 8}, {10, 6}, {9, 7}})
      rock.set(d.x, d.y, tones[0]);
  outline(rock, outline_of(colours.rock[0], -0.65));
  return rock;
}

// The blades stand on a round spot, not in a row.
Pixels paint_grass(const BiomePalette& colours, int look) {
  constexpr Blade BLADES[] = {
      {6, 0, 9, -3, true},     {9, 0, 12, -1, true},    {12, 0, 11, 1.5, true},
      {14, 0, 8, 3.5, true},   {4, 1, 7, -3, false},    {15, 1, 7, 3, false},
      {7, 2, 11, -2.5, false}, {13, 2, 10, 2.5, false}, {10, 3, 11, 0.6, false},
  };
  // Near to the floor's colour, for it covers wide places.
  std::array<Rgba, 3> tones;
  for (size_t i = 0; i < tones.size(); ++i)
    tones[i] = between(colours.grass[i], colours.floor[0], 0.45f);
  Pixels grass(20, 17);
  for (Blade blade : BLADES) {
    if (look == 1) blade.lean += 1.5;
    paint_blade(grass, blade, tones);
  }
  outline(grass, outline_of(tones[0], -0.12));
  return grass;
}
