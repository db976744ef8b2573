#include "stage/soil.h"

#include <string_view>

#include "engine/random.h"
#include "stage/shore.h"
#include "stage/tiling_noise.h"

namespace {

// Grit on bare earth, as indices into the style's colours.
TilingNoise<uint8_t> strew_grit() {
  constexpr int CELL_SIZE = 8;
  // 1 is a dent, 2 dust, 3 to 5 a pebble from its light to its shadow.
  constexpr std::string_view THINGS[][3] = {
      {"1111"},     {".111", "11"},        {"2222"}, {"222", ".22"}, {"22"}, {"11"},
      {"33", "45"}, {"334", "445", ".55"}, {"34"},   {"11", ".111"}};
  TilingNoise<uint8_t> all(8);
  std::vector<uint8_t> things(size_t(all.side * all.side));
  for (int row = 0; row < all.side / CELL_SIZE; ++row)
    for (int column = 0; column < all.side / CELL_SIZE; ++column) {
      auto chance = [&](int salt) { return hash_unit(column, row, salt); };
      if (chance(310) > 0.7) continue;
      const auto& thing = THINGS[size_t(chance(311) * std::size(THINGS))];
      int left = column * CELL_SIZE + int(CELL_SIZE * chance(312));
      int top = row * CELL_SIZE + int(CELL_SIZE * chance(313));
      for (size_t y = 0; y < 3; ++y)
        for (size_t x = 0; x < thing[y].size(); ++x)
          if (thing[y][x] != '.')
            things[size_t((top + int(y)) % all.side * all.side + (left + int(x)) % all.side)] =
                uint8_t(thing[y][x] - '0');
    }
  all.fill([&](int x, int y) { return things[size_t(y * all.side + x)]; });
  return all;
}
const TilingNoise<uint8_t>& grit() {
  static const TilingNoise all = strew_grit();
  return all;
}

}  // namespace

void paint_floor(const TileSpot& spot, const GroundStyle& style, const Mottling& mottling,
                 const Parts& parts) {
  each_pixel(spot, [&](int x, int y, Rgba& pixel) {
    size_t part = size_t(parts[size_t(y * TILE_PIXELS + x)]);
    pixel = style.floor[part][size_t(mottling.at(x, y))];
  });
}

// Grass blades hang over the far rim and cast a shadow on the earth. The near rim is lit, and the
// middle is lighter.
void paint_dirt(const TileSpot& spot, const GroundStyle& style, const Mottling& mottling,
                const Field& depth) {
  constexpr int SHADOW = 2, ROWS_ABOVE = MAX_OVERHANG + SHADOW;  // pixels
  // A bit for each pixel of bare earth, from one left of the tile to one right of it.
  std::array<uint32_t, ROWS_ABOVE + TILE_PIXELS + 1> rows{};
  uint32_t any = 0;
  for (int y = -ROWS_ABOVE; y <= TILE_PIXELS; ++y) {
    uint32_t row = 0;
    for (int x = -1; x <= TILE_PIXELS; ++x)
      row |= uint32_t(depth.at(x, y) + std::min(mottling.bay(x, y), 1.5f) > 0) << (x + 1);
    rows[size_t(y + ROWS_ABOVE)] = row;
    any |= row;
  }
  if (!any) return;
  auto bare = [&](int x, int y) { return (rows[size_t(y + ROWS_ABOVE)] >> (x + 1) & 1) != 0; };
  const uint8_t* things = grit().tile(spot.chance_x / TILE_PIXELS, spot.chance_y / TILE_PIXELS);
  for (int x = 0; x < TILE_PIXELS; ++x) {
    int hang =
        int((style.cover.overhang + 0.4) * hash_unit(spot.chance_x + x, spot.chance_y >> 7, 36));
    for (int y = 0; y < TILE_PIXELS; ++y) {
      if (!bare(x, y) || !bare(x, y - hang)) continue;
      Rgba& pixel = spot.to.at(spot.x + x, spot.y + y);
      if (!bare(x - 1, y) || !bare(x, y - hang - SHADOW)) {
        pixel = style.dirt_rim;
      } else if (!bare(x + 1, y) || !bare(x, y + 1)) {
        pixel = style.dirt_lit;
      } else if (int thing = things[y * grit().stride() + x]) {
        pixel = style.grit[size_t(thing)];
      } else {
        int trodden = std::clamp(int(2 * (depth.at(x, y) + mottling.bay(x, y)) - 9), -5, 9);
        pixel =
            style.dirt[size_t(std::clamp(mottling.at(x, y) + trodden, 0, Mottling::LEVELS - 1))];
      }
    }
  }
}

namespace {

constexpr float MAX_BEACH_WIDTH = 12;  // pixels

// A beach of varying width along the water, narrowest at the far shore, where `rise`, the change of
// depth towards the next pixel below, is positive.
void paint_beach(Rgba& pixel, const GroundStyle& style, float inside, float rise, float bay,
                 int thing, int mottling) {
  float from_rim = inside + 3 - 6 * rise + std::min(1.5f * bay, 2.f);
  if (from_rim <= 0) return;
  pixel = from_rim < 1 ? (rise < 0 ? style.dirt_lit : darker(style.dirt_rim, 15))
          : thing      ? style.grit[size_t(thing)]
                       : style.beach[size_t(mottling)];
}

}  // namespace

// The bank is visible at the far shore, which is higher.
void paint_liquid(const TileSpot& spot, const GroundStyle& style, const Mottling& mottling,
                  const Field& line) {
  auto inside = [&](int x, int y) { return inside_shore(line.at(x, y), mottling.bay(x, y)); };
  auto depth = [&](int x, int y) { return water_depth(inside(x, y), inside(x, y - BANK)); };
  // A bit for each pixel of water, from one beside the tile to the other.
  std::array<uint32_t, TILE_PIXELS + 2> rows{};
  for (int y = -1; y <= TILE_PIXELS; ++y)
    for (int x = -1; x <= TILE_PIXELS; ++x)
      rows[size_t(y + 1)] |= uint32_t(depth(x, y) >= 0) << (x + 1);
  auto wet = [&](int x, int y) { return (rows[size_t(y + 1)] >> (x + 1) & 1) != 0; };
  const uint8_t* things = grit().tile(spot.chance_x / TILE_PIXELS, spot.chance_y / TILE_PIXELS);
  each_pixel(spot, [&](int x, int y, Rgba& pixel) {
    float here = inside(x, y);
    if (here < -MAX_BEACH_WIDTH) return;
    int wet_around = wet(x - 1, y) + wet(x + 1, y) + wet(x, y - 1) + wet(x, y + 1);
    int level = mottling.at(x, y);
    if (wet(x, y)) {
      float deep = depth(x, y);
      float frayed =
          deep + 0.8f * mottling.fray(x, y) + 0.25f * float(level - Mottling::MIDDLE_LEVEL);
      pixel = wet_around < 4           ? style.foam
              : deep < 3 || frayed < 4 ? style.shallow
              : frayed < 8             ? style.liquid[Mottling::LEVELS - 1]
                                       : style.liquid[size_t(level)];
    } else if (wet_around > 0) {
      pixel = style.shore;
    } else if (here >= 1) {  // the bank
      pixel = inside(x, y - 1) < 1 ? style.dirt_lit : style.dirt_rim;
    } else {
      paint_beach(pixel, style, here, line.at(x, y + 1) - line.at(x, y), mottling.bay(x, y),
                  things[y * grit().stride() + x], level);
    }
  });
}
