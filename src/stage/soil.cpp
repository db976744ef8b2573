#include "stage/soil.h"

#include "engine/random.h"

void paint_floor(const TileSpot& spot, const Dress& dress, const Drift& drift, const Parts& parts) {
  each_pixel(spot, [&](int x, int y, Rgba& pixel) {
    size_t part = size_t(parts[size_t(y * TILE_PIXELS + x)]);
    pixel = dress.floor[part][size_t(drift.at(x, y))];
  });
}

// What grows beside hangs over the farther rim in blades, and the earth below them lies in their
// shadow. The nearer rim is lit.
void paint_dirt(const TileSpot& spot, const Dress& dress, const Drift& drift, const Field& depth) {
  constexpr int SHADOW = 2;
  std::array<int, TILE_PIXELS> hangs;
  for (int x = 0; x < TILE_PIXELS; ++x)
    hangs[size_t(x)] =
        int((dress.cover.hangs + 0.4) * hash_unit(spot.chance_x + x, spot.chance_y >> 7, 36));
  each_pixel(spot, [&](int x, int y, Rgba& pixel) {
    float fray = 0.9f * drift.fray(x, y);
    // The outline follows the patches of the floor a little.
    fray += std::clamp(0.3f * float(drift.at(x, y) - Drift::MIDDLE), -2.f, 3.f);
    int hang = hangs[size_t(x)];
    float here = depth.at(x, y) + fray, above = depth.at(x, y - hang) + fray;
    if (here < 0 || above < 0) return;
    float to_right = depth.at(x | 1, y) - depth.at(x & ~1, y);
    if (here < to_right || depth.at(x, y - hang - SHADOW) + fray < 0)
      pixel = dress.dirt_rim;
    else if (here < -to_right || depth.at(x, y + 1) + fray < 0)
      pixel = dress.dirt_lit;
    else
      pixel = dress.dirt[size_t(drift.at(x, y))];
  });
}

// Of the farther shore, which is higher, the bank is seen.
void paint_liquid(const TileSpot& spot, const Dress& dress, const Drift& drift,
                  const Field& depth) {
  constexpr int BANK = 3;
  constexpr float BEACH = 2.5f;
  each_pixel(spot, [&](int x, int y, Rgba& pixel) {
    float here = depth.at(x, y), fray = drift.fray(x, y);
    if (here < fray - BEACH) return;
    if (here < 0) {
      if (depth.at(x, y + BANK) < here) pixel = dress.beach;
      return;
    }
    float above = depth.at(x, y - BANK);
    if (above < 0) {
      pixel = depth.at(x, y - 1) < 0 ? dress.dirt_lit : dress.dirt_rim;
      return;
    }
    float in = std::min(here, above + 1), patch = float(drift.at(x, y) - Drift::MIDDLE);
    float soft = in + 0.8f * fray + 0.25f * patch;
    pixel = in < 1               ? dress.shore
            : in < 2             ? dress.foam
            : in < 3 || soft < 4 ? dress.shallow
            : soft < 7           ? dress.liquid[Drift::LEVELS - 1]
                                 : dress.liquid[size_t(drift.at(x, y))];
  });
}
