#include "stage/tiles.h"

#include <cmath>

#include "engine/random.h"

namespace {

template <class Paint>
void each_pixel(const TileSpot& spot, Paint paint) {
  for (int y = 0; y < TILE_PIXELS; ++y)
    for (int x = 0; x < TILE_PIXELS; ++x) paint(x, y, spot.chance_x + x, spot.chance_y + y);
}

// Edges are frayed by a pixel or two, in small clots: each looks a little beside its place.
float frayed(const Field& field, int x, int y, int gx, int gy) {
  int aside = int(5 * hash_unit(gx >> 1, gy >> 1, 35)) - 2;
  int below = int(3 * hash_unit(gx >> 1, gy >> 1, 12)) - 1;
  return field.at(std::clamp(x + aside, 0, TILE_PIXELS - 1), std::min(y + below, TILE_PIXELS - 1));
}

Rgba liquid_pixel(float depth, int gx, int gy, const BiomePalette& c) {
  if (depth < 1) return c.shore;
  if (depth < 2) return c.foam;
  float soft = depth + 1.6f * (float(hash_unit(gx >> 1, gy >> 1, 31)) - 0.5f);
  if (soft < 3.6f) return c.liquid_light;
  if (soft < 6.6f) return c.liquid;
  // Short waves, longer ones where they are rare.
  double wave = hash_unit(gx >> 2, gy, 33);
  if (wave < 0.012 && (gx & 3) != 3) return c.liquid_light;
  if (wave > 0.98) return c.liquid;
  return c.liquid_deep;
}

struct MarkRow {
  std::string_view rows[4];
};
// In the order of the marks.
constexpr MarkRow MARKS[] = {
    {{"l..l.", ".l.l.", ".dld.", "..d.."}},     {{".f.", "flf", ".fd", ".d."}},
    {{".ss...", "dssd..", ".dd.ss", "....dd"}}, {{"g....", "gg..g", "d..gg", "....d"}},
    {{"d.....", ".dd...", ".l.ddd", "....l."}}, {{".llll...", "l....ll.", "dddd...l", "....ddd."}},
    {{"..l.", ".ll.", "flld", ".dd."}},
};

}  // namespace

void Field::fill(const float (&known)[ROWS][COLUMNS]) {
  for (int y = 0; y < TILE_PIXELS + ABOVE; ++y) {
    const float *upper = known[y / STEP], *lower = known[y / STEP + 1];
    float down = (float(y % STEP) + 0.5f) / STEP;
    for (int x = 0; x < TILE_PIXELS; ++x) {
      int i = x / STEP;
      float right = (float(x % STEP) + 0.5f) / STEP;
      values_[size_t(y * TILE_PIXELS + x)] =
          mix(mix(upper[i], upper[i + 1], right), mix(lower[i], lower[i + 1], right), down);
    }
  }
}

void paint_floor(const TileSpot& spot, const BiomePalette& colours, const Field& tone) {
  const Rgba tones[] = {colours.floor[2], colours.floor[0], colours.floor[1],
                        between(colours.floor[1], colours.light, 0.16f)};
  each_pixel(spot, [&](int x, int y, int gx, int gy) {
    float light = frayed(tone, x, y, gx, gy);
    spot.to.at(spot.x + x, spot.y + y) = tones[light < 0.3f    ? 0
                                               : light < 0.55f ? 1
                                               : light < 0.8f  ? 2
                                                               : 3];
  });
}

void paint_mark(Pixels& to, int x, int y, Mark mark, const BiomePalette& colours, Rgba flower) {
  const auto& rows = MARKS[size_t(mark)].rows;
  for (int j = 0; j < 4; ++j)
    for (int i = 0; i < int(rows[j].size()); ++i) {
      char letter = rows[j][size_t(i)];
      if (letter == '.' || !to.inside(x + i, y + j)) continue;
      Rgba& pixel = to.at(x + i, y + j);
      if (letter == 'd') pixel = packed(shade(colour_of(pixel), -0.18));
      if (letter == 'l') pixel = packed(shade(colour_of(pixel), 0.15));
      if (letter == 'f') pixel = flower;
      if (letter == 's') pixel = between(pixel, colours.rock[2], 0.6f);
      if (letter == 'g') pixel = between(pixel, colours.trunk[1], 0.6f);
    }
}

void paint_liquid(const TileSpot& spot, const BiomePalette& colours, const Field& depth) {
  constexpr int BANK = 3;  // pixels that are seen of the farther shore, which is higher
  each_pixel(spot, [&](int x, int y, int gx, int gy) {
    float in = depth.at(x, y);
    if (in < 0) return;
    float in_above = depth.at(x, y - BANK);
    Rgba colour = in_above < 0 ? (depth.at(x, y - 1) < 0 ? colours.light : colours.shore)
                               : liquid_pixel(std::min(in, in_above + 1), gx, gy, colours);
    spot.to.at(spot.x + x, spot.y + y) = colour;
  });
}

void paint_dirt(const TileSpot& spot, const BiomePalette& colours, const Field& depth) {
  each_pixel(spot, [&](int x, int y, int gx, int gy) {
    float in = frayed(depth, x, y, gx, gy);
    if (in < 0) return;
    double stroke = hash_unit((gx + 2 * (gy & 1)) >> 2, gy, 36);  // flat, as feet leave them
    auto overgrown = [&](int dx, int dy) {
      return frayed(depth, x + dx, y + dy, gx + dx, gy + dy) < 0;
    };
    bool rim =
        in < 3 && (overgrown(0, -1) || overgrown(-1, 0) || overgrown(1, 0) || overgrown(0, 1));
    spot.to.at(spot.x + x, spot.y + y) = rim ? between(colours.dirt[2], colours.speck, 0.5f)
                                         : stroke < 0.05 ? colours.dirt[2]
                                         : stroke > 0.95 ? colours.dirt[1]
                                                         : colours.dirt[0];
  });
}
