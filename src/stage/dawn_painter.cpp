/*
 * Paints the still layers of a sunrise, one pixel to a cell, from a DawnView that holds the shared
 * measures. view_of_dawn() has to come first, and all layers must be given the same view to fit
 * together. Chance comes from hashes and noise with fixed salts, so the same view gives the same
 * pictures again. Sky, sun, clouds and landscape are separate pictures, which lets the caller move
 * the sun and the clouds between the other two.
 */
#include "stage/dawn_painter.h"

#include <algorithm>
#include <array>

#include "engine/random.h"
#include "stage/noise.h"
#include "stage/palette.h"

namespace {

constexpr Rgba rgb(uint32_t c) {
  return {uint8_t(c >> 16), uint8_t(c >> 8), uint8_t(c), 255};
}

// The sky's colours from top to horizon.
constexpr std::array SKY = {rgb(0x2c2a5c), rgb(0x3c3272), rgb(0x5d3d82), rgb(0x87488b),
                            rgb(0xb4558a), rgb(0xdc6c80), rgb(0xf19276), rgb(0xfbb57a),
                            rgb(0xffd08a), rgb(0xfee1a0)};
constexpr std::array LAKE = {rgb(0xf0a67e), rgb(0xd58f80), rgb(0xb77c84), rgb(0xa06c88),
                             rgb(0x82598c), rgb(0x6d4c90), rgb(0x57418a)};
constexpr std::array MEADOW = {rgb(0x4a8c58), rgb(0x3e7c56), rgb(0x306950), rgb(0x26554a),
                               rgb(0x204645)};
constexpr Rgba LIGHT = rgb(0xffe7a8), GLOW = rgb(0xffda8e), SUN = rgb(0xfffeff);
constexpr Rgba LEGEND = rgb(0x965690), FAR_HILLS = rgb(0xa55a8e), HILLS = rgb(0x82488a),
               PINES = rgb(0x47306a);

Rgba faded(Rgba c, float alpha) {
  // Clamped before the cast, because a float outside the range of uint8_t has no defined
  // conversion.
  c.a = uint8_t(std::clamp(alpha, 0.f, 1.f) * 255);
  return c;
}

// Spreads the tones over the rows, dithered where they meet.
template <size_t n>
Rgba band(const std::array<Rgba, n>& tones, int x, int row, int rows) {
  // Rows outside the range get the first or last tone, which callers rely on when they pass
  // negative rows or rows past the end.
  auto tone = [&](int y) {
    return size_t(std::clamp(y * int(n) / std::max(1, rows), 0, int(n) - 1));
  };
  size_t here = tone(row), next = tone(row + 1);
  // Only the last row of a tone is mixed: its odd columns take the next tone. With 10 tones over
  // 50 rows, that is row 4, then row 9 and so on.
  return tones[(x & 1) && next != here ? next : here];
}

// Keeps hills and pines low in front of the sun.
float room_for_sun(const DawnView& v, int x) {
  // Counted in radii of the sun: nothing may rise within 1.6 of them, and full height is reached
  // at 4.1. For a radius of 10, that is 16 and 41 cells from its middle.
  float aside = std::abs(float(x - v.sun_x())) / float(v.sun);
  return smooth(std::clamp((aside - 1.6f) / 2.5f, 0.f, 1.f));
}

struct Ridge {
  double wide;  // of a hill, in cells
  float least, more;
  int salt;
  int height(const DawnView& v, int x) const {
    // Squared below, so that high peaks are rarer than low hills.
    float rises = float(vnoise(x / wide, 0.5, salt));
    // The heights are meant for a horizon at row 45 and grow with it. There, with least 7 and more
    // 14, a hill far from the sun is 7 cells high where the noise is 0 and 29 where it is 1.
    return int((least + more * rises * rises * 1.6f) * float(v.horizon) / 45 * room_for_sun(v, x));
  }
};

void paint_ridge(Pixels& to, const DawnView& v, const Ridge& ridge, Rgba colour) {
  for (int x = 0; x < v.w; ++x) {
    int top = ridge.height(v, x);
    for (int up = 0; up < top; ++up)
      to.set(x, v.horizon - 1 - up, up == top - 1 ? between(colour, GLOW, 0.45f) : colour);
  }
}

// The silhouette of a huge legendary creature in the distance.
void paint_legend(Pixels& to, const DawnView& v) {
  struct Part {
    Vec2 from, to;
    float thick, thin;  // at both ends
  };
  // Each part is a rounded bar whose thickness changes from one end to the other. Coordinates
  // start at the foot, with y upwards, for a horizon at row 45.
  constexpr Part PARTS[] = {
      {{12, 4}, {3, 7}, 8, 7},            // body
      {{1, 8}, {-4, 17}, 5, 3.2f},        // neck
      {{-4, 17}, {-6, 26}, 3.2f, 2.2f},   //
      {{-6, 26}, {-11, 24}, 2.6f, 1.4f},  // head
      {{-5, 27}, {-3, 34}, 0.9f, 0.5f},  {{-3.5f, 31}, {1, 34}, 0.6f, 0.4f},
      {{-7, 28}, {-9, 34}, 0.9f, 0.5f},  {{-8, 31}, {-12, 33}, 0.6f, 0.4f},
      {{-4, 26}, {-1, 27}, 1, 0.5f},  // ear
  };
  float size = float(v.horizon) / 45;
  Vec2 foot{std::round(float(v.w) * 0.8f), float(v.horizon)};
  auto covers = [&](int x, int y) {
    Vec2 at = Vec2{float(x) + 0.5f - foot.x, foot.y - float(y) - 0.5f} / size;
    for (const Part& part : PARTS) {
      Vec2 along = part.to - part.from;
      // The nearest point on the bar's middle line, clamped so that the ends are round.
      float k = std::clamp(dot(at - part.from, along) / length2(along), 0.f, 1.f);
      if (distance(at, part.from + along * k) < mix(part.thick, part.thin, k)) return true;
    }
    return false;
  };
  // The box has to enclose all parts, or they would be cut off. Its end at the horizon cuts the
  // body on purpose-free ground: the body's thick end reaches 4 units below the foot.
  for (int y = int(foot.y - 37 * size); y < v.horizon; ++y)
    for (int x = int(foot.x - 16 * size); x < int(foot.x + 24 * size); ++x)
      if (covers(x, y)) to.set(x, y, covers(x - 1, y) ? LEGEND : between(LEGEND, GLOW, 0.55f));
}

// A pine, lit on the side towards the sun.
void paint_pine(Pixels& to, const DawnView& v, int x, int high) {
  int lit = x < v.sun_x() ? 1 : -1;
  for (int down = 0; down < high; ++down) {
    // After a tip two cells high, each side gets one cell wider every three rows: 1 in rows 2 and
    // 3, 2 in rows 4 to 6, 3 in rows 7 to 9.
    int half = down < 2 ? 0 : down / 3 + (down % 3 > 0);
    int y = v.horizon - high + down;
    // Pines near the edge reach past the picture, hence set() with its coordinates unchecked here.
    for (int i = -half; i <= half; ++i) to.set(x + i, y, PINES);
    if (down > 1 && down % 3 == 2) to.set(x + lit * half, y, between(PINES, rgb(0xf19276), 0.75f));
  }
}

void paint_forest(Pixels& to, const DawnView& v) {
  float size = float(v.horizon) / 45;
  for (int x = 0, i = 0; x < v.w; ++i) {
    auto chance = [&](int salt) { return float(hash_unit(i, v.w, salt)); };
    // Near the sun this falls to 3 or less, and the pine is left out.
    int high = int((4 + 8 * chance(3)) * size * room_for_sun(v, x));
    if (high > 3) paint_pine(to, v, x, high);
    // The product of two chances favours small gaps, so pines stand in groups. The step of at
    // least 2 keeps the loop moving in small views.
    x += std::max(2, int((2 + 7 * chance(4) * chance(5)) * size));
  }
  for (int x = 0; x < v.w; ++x)  // the trees at their feet
    for (int up = 0; up < int(2.4f * size * room_for_sun(v, x)); ++up)
      to.set(x, v.horizon - 1 - up, PINES);
}

void paint_lake(Pixels& to, const DawnView& v) {
  int deep = v.shore - v.horizon;
  // Three rows more than the lake is deep, because shore_at() wavers and would otherwise leave
  // gaps above the meadow. paint_grass() later covers the surplus.
  for (int y = 0; y < deep + 3; ++y) {
    for (int x = 0; x < v.w; ++x) to.set(x, v.horizon + y, band(LAKE, x, y, deep));
    for (int x = 0, i = 0; x < v.w; ++i) {  // waves that catch the light or not
      auto chance = [&](int salt) { return float(hash_unit(i, y, salt)); };
      x += 4 + int(22 * chance(11));
      int long_ = 2 + int(5 * chance(12));
      Rgba tone = chance(13) < 0.45f ? rgb(0xf3b08c) : rgb(0x8a5a90);
      // Waves appear only in even rows. Most of the tone is laid over the water's, so that the
      // bands still show through.
      for (int k = 0; k < long_ && y % 2 == 0; ++k)
        to.set(x + k, v.horizon + y, between(to.get(x + k, v.horizon + y), tone, 0.7f));
    }
  }
}

int shore_at(const DawnView& v, int x) {
  // For noise from 0 to 1 this stays within two rows of v.shore. paint_lake() has to reach at
  // least as far down.
  return v.shore + int(std::round(3 * vnoise(x / 13.0, 0.5, 21) - 1.5));
}

// Light falls on it from the sun to the viewer.
Rgba lit_meadow(const DawnView& v, int x, int y, Rgba tone) {
  // 0 at the shore and 1 at the lower edge. The light gets wider but weaker on the way: for a sun
  // of radius 10, halfway down it reaches 11 cells to each side and mixes in 16% of the glow.
  float along = float(y - v.shore) / float(std::max(1, v.h - v.shore));
  float half = float(v.sun) * (0.7f + 0.8f * along);
  if (std::abs(float(x - v.sun_x())) > half || along > 0.75f) return tone;
  // Every other cell, like a chessboard, keeps its tone, so the light looks dithered.
  return (x + y) & 1 ? between(tone, GLOW, 0.32f * (1 - along)) : tone;
}

void paint_grass(Pixels& to, const DawnView& v) {
  constexpr Rgba LEAF = rgb(0x8cb85a), TUFT = rgb(0x5fa05a);
  int deep = v.h - v.shore;
  for (int x = 0; x < v.w; ++x) {
    int top = shore_at(v, x);
    for (int y = top; y < v.h; ++y) {
      // Shifts the borders between the meadow's tones up and down, so that they aren't straight
      // lines.
      int wavers = int(4 * vnoise(x / 9.0, y / 5.0, 22)) - 2;
      Rgba tone = y == top       ? GLOW
                  : y <= top + 1 ? LEAF
                                 : band(MEADOW, x, y - v.shore + wavers, deep);
      to.set(x, y, lit_meadow(v, x, y, tone));
    }
  }
  constexpr Rgba FLOWERS[] = {rgb(0xffffff), rgb(0xf7b6d0), rgb(0xffe27a)};
  // By area, so that larger meadows are grown as densely: 200 by 30 cells get 176 flowers and
  // tufts.
  int many = v.w * deep / 34;
  for (int i = 0; i < many; ++i) {
    auto chance = [&](int salt) { return float(hash_unit(i, 7, salt)); };
    int x = int(float(v.w) * chance(31)), y = v.shore + 5 + int(float(deep - 5) * chance(32));
    float near = float(y - v.shore) / float(deep);
    if (chance(33) < 0.3f) {
      to.set(x, y, between(FLOWERS[i % 3], MEADOW[3], 0.35f * near));
    } else {
      Rgba tone = between(TUFT, MEADOW[2], near);
      // Three tips above two cells that join them.
      for (int k : {-2, 0, 2}) to.set(x + k, y, tone);
      for (int k : {-1, 1}) to.set(x + k, y + 1, tone);
    }
  }
}

}  // namespace

// Flat, wide areas such as banners have no lake.
DawnView view_of_dawn(int w, int h) {
  // A height of 100 gives a horizon at 47 and a shore at 69. A height of 60 gives 28 + 2 = 30 for
  // both, which leaves no rows for water.
  int horizon = h * 47 / 100, shore = h < 70 ? horizon + 2 : h * 69 / 100;
  if (h < 70) horizon = shore;
  return {w, h, horizon, shore, h * FEET_PERCENT / 100, std::clamp(h * 95 / 1000, 6, 18)};
}

Pixels paint_dawn_sky(const DawnView& v) {
  Pixels sky(v.w, v.horizon + 1);
  for (int y = 0; y < sky.h; ++y)
    for (int x = 0; x < v.w; ++x) sky.at(x, y) = band(SKY, x, y, v.horizon);
  // Stars, only in the upper 36% of the sky, where it is dark. Their number follows the area.
  for (int i = 0; i < v.w * v.horizon / 260; ++i) {
    auto chance = [&](int salt) { return float(hash_unit(i, 3, salt)); };
    int x = int(float(v.w) * chance(41)), y = int(float(v.horizon) * 0.36f * chance(42));
    sky.set(x, y, between(sky.get(x, y), rgb(0xe8dcff), 0.75f - 0.4f * chance(43)));
  }
  return sky;
}

int sun_middle(const DawnView& v) {
  // So far down in its own picture that the caller only ever shifts it upwards. Its upper edge
  // therefore never comes into view, and the rays reach the top.
  return v.horizon + SUNRISE_HEIGHT;
}

Pixels paint_dawn_sun(const DawnView& v) {
  constexpr int RAY_COUNT = 26;
  constexpr struct { float radius, light; } HALOS[] = {{2.1f, 0.42f}, {3.3f, 0.2f}, {4.8f, 0.12f}};
  int middle = sun_middle(v);
  Pixels light(v.w, middle + v.sun + 2);
  // From the sun's middle to an upper corner, for a sun in the middle of the width.
  float reach = std::hypot(float(v.w) / 2, float(middle)), sun = float(v.sun);
  for (int y = 0; y < light.h; ++y)
    for (int x = 0; x < v.w; ++x) {
      Vec2 from{float(x - v.sun_x()) + 0.5f, float(y - middle) + 0.5f};
      float far = length(from);
      if (far < sun) {
        light.at(x, y) = far < sun - 1.6f ? SUN : rgb(0xfff6d2);
        continue;
      }
      float shine = 0;
      // Each halo lights a share of what is still dark, so the sum stays below 1: 0.42, then 0.54,
      // then 0.59 where all three overlap.
      for (auto halo : HALOS)
        if (far < halo.radius * sun) shine += (1 - shine) * halo.light;
      // Twice as many sectors as rays, of which the odd ones shine. Adding TAU keeps negative
      // angles from being rounded towards zero, which would make one sector too wide.
      bool ray = int((angle(from) + TAU) / TAU * 2 * RAY_COUNT) & 1;
      // Fades in steps instead of smoothly: the full 0.24 near the sun, 0.12 at half the reach,
      // nothing at its end.
      if (ray) shine += (1 - shine) * 0.24f * std::floor(6 * (1.15f - far / reach)) / 6;
      light.at(x, y) = faded(LIGHT, shine);
    }
  return light;
}

// Flat ones, lit from below.
Pixels paint_dawn_clouds(const DawnView& v) {
  Pixels clouds(v.w, v.horizon);
  int many = std::max(4, v.w * v.horizon / 1500);
  for (int i = 0; i < many; ++i) {
    auto chance = [&](int salt) { return float(hash_unit(i, 9, salt)); };
    // Each cloud has its own slice of the height, so they don't crowd in one band.
    float high = 0.12f + 0.5f * (float(i) + chance(51)) / float(many);
    int y = int(float(v.horizon) * high), left = int(float(v.w) * float(hash_unit(i * 5, 2, 52)));
    int wide = 18 + int(26 * chance(53));
    // Two tones closer to the horizon than the sky at that height, so that the cloud stands out.
    size_t sky = std::min(SKY.size() - 1, size_t(high * float(SKY.size())) + 2);
    Rgba body = between(SKY[sky], FAR_HILLS, 0.35f),
         lit = between(GLOW, SKY[7], 0.6f - 0.5f * high);
    // Wraps around the width, so that the picture joins itself when the caller draws two copies
    // side by side.
    auto set = [&](int x, int row, Rgba colour) { clouds.set((left + x) % v.w, row, colour); };
    for (int x = 0; x < wide; ++x) {
      int edge = std::min(x, wide - 1 - x);
      // Limited by the distance to the nearer end, which makes both ends taper: no body in the
      // first three cells, then at most one row for three more.
      int tall = std::min(edge / 3, 1 + int(2.6 * vnoise(x / 7.0, i, 54)));
      for (int up = 1; up <= tall; ++up) set(x, y - up, body);
      if (edge > 0) set(x, y, lit);
    }
  }
  return clouds;
}

Pixels paint_dawn_landscape(const DawnView& v) {
  Pixels landscape(v.w, v.h);
  // From the farthest to the nearest, since each step paints over those before. What stays
  // unpainted above the horizon lets the sky, sun and clouds show through.
  paint_legend(landscape, v);
  paint_ridge(landscape, v, {17, 7, 14, 61}, FAR_HILLS);
  paint_ridge(landscape, v, {11, 4, 9, 62}, HILLS);
  paint_forest(landscape, v);
  if (v.has_lake()) paint_lake(landscape, v);
  paint_grass(landscape, v);
  return landscape;
}
