/*
 * Keeps a small picture of the ground around the player and remembers which tiles have been in
 * sight. When the player enters another tile, the picture is shifted, its uncovered border is
 * painted from the record, and then the tiles newly in sight are recorded and painted. A change of
 * biome instead marks all rows as stale, and they are repainted over several updates. Painting
 * relies on `map.middle` being up to date, as it places tiles relative to it.
 */
#include "run/hud/explored_map.h"

#include <algorithm>

#include "engine/random.h"
#include "stage/ground_style.h"
#include "stage/wear.h"

namespace {

constexpr int TILES = ExploredMap::TILES, PIXELS_PER_TILE = ExploredMap::PIXELS_PER_TILE;
constexpr Rgba UNKNOWN{0x0b, 0x14, 0x24, 255};
constexpr int ROWS_AT_ONCE = 2;  // of a new biome, in each frame

// The casts to 32 bits keep a negative x from spilling into the half of y: chunk {-1, 2} becomes
// 0x00000002FFFFFFFF.
uint64_t key_of(Tile chunk) {
  return uint64_t(uint32_t(chunk.y)) << 32 | uint32_t(chunk.x);
}

Tile corner_of(const ExploredMap& map) {
  return {map.middle.x - TILES / 2, map.middle.y - TILES / 2};
}

// Rocks have a light upper edge and a dark face.
Rgba rock_colour(const Ground& ground, Tile tile, bool upper) {
  const BiomePalette& colours = ground.look().palette;
  // Only the neighbour above or below counts, so inside a mass of rock both pixel rows get the
  // same middle tone.
  auto rock = [&](int y) { return ground.terrain({tile.x, y}) == Terrain::wall; };
  if (!upper && !rock(tile.y + 1)) return darker(colours.wall_face[0], 11);
  return upper && !rock(tile.y - 1) ? lighter(colours.wall_light, 4) : colours.wall_face[1];
}

Rgba colour_at(const Ground& ground, Tile tile, Vec2 at, bool upper) {
  constexpr size_t PLAIN = Mottling::LEVELS / 2, DARKER = PLAIN - 1;
  constexpr float MAX_SHALLOW_DEPTH = 10;  // pixels of the ground
  if (ground.terrain(tile) == Terrain::wall) return rock_colour(ground, tile, upper);
  const GroundStyle& style = ground_style(ground.biome());
  float depth = ground.depth(at);
  if (depth > 0) return depth > MAX_SHALLOW_DEPTH ? style.liquid[PLAIN] : style.shallow;
  Vec2 place = at / TILE;
  if (path_depth(ground, double(place.x), double(place.y)) > 0) return style.dirt[PLAIN];
  // The hash takes the tile and not the pixel, so a tile has one shade and keeps it when it is
  // painted again.
  return style.floor[0][hash_unit(tile.x, tile.y, 31) < 0.3 ? DARKER : PLAIN];
}

void paint(ExploredMap& map, const Ground& ground, Tile tile) {
  Tile corner = corner_of(map);
  int left = (tile.x - corner.x) * PIXELS_PER_TILE, top = (tile.y - corner.y) * PIXELS_PER_TILE;
  Pixels& pixels = map.picture.repaint();
  // Testing one corner is enough, since tiles are aligned to the picture's edges.
  if (!pixels.inside(left, top)) return;
  bool known = is_known(map, tile);
  for (int y = 0; y < PIXELS_PER_TILE; ++y)
    for (int x = 0; x < PIXELS_PER_TILE; ++x) {
      // Samples the centre of each pixel: at two pixels per tile, 0.25 and 0.75 of the tile.
      Vec2 middle = Vec2{float(x), float(y)} / PIXELS_PER_TILE + Vec2{0.5f, 0.5f} / PIXELS_PER_TILE;
      Vec2 at = (Vec2{float(tile.x), float(tile.y)} + middle) * TILE;
      pixels.at(left + x, top + y) = known ? colour_at(ground, tile, at, y == 0) : UNKNOWN;
    }
}

void paint_row(ExploredMap& map, const Ground& ground, int row) {
  Tile corner = corner_of(map);
  for (int x = 0; x < TILES; ++x) paint(map, ground, {corner.x + x, corner.y + row});
}

// Shifts the picture and only paints the new part.
void move_to(ExploredMap& map, const Ground& ground, Tile middle) {
  int right = middle.x - map.middle.x, down = middle.y - map.middle.y;
  map.middle = middle;
  // Stale rows are counted from the top, so moving 2 tiles down turns 30 into 28, and moving up
  // adds rows.
  if (map.stale_rows) map.stale_rows = std::clamp(map.stale_rows - down, 0, TILES);
  // Shifts all pixels as one array. Pixels that wrap into the next row are in the area that is
  // painted again.
  std::vector<Rgba>& all = map.picture.repaint().data;
  // One tile right and one down is (100 + 1) * 2 = 202 pixels, as a row of the picture has 100
  // pixels and a tile covers two rows.
  const long by = (long(down) * map.picture.w() + right) * PIXELS_PER_TILE;
  if (by > 0) std::shift_left(all.begin(), all.end(), by);
  if (by < 0) std::shift_right(all.begin(), all.end(), -by);
  // What is now at x was at x + right before the move; if that lay outside, the shifted pixels
  // there are meaningless.
  auto was_there = [](int at) { return at >= 0 && at < TILES; };
  Tile corner = corner_of(map);
  for (int y = 0; y < TILES; ++y)
    for (int x = 0; x < TILES; ++x)
      if (!was_there(x + right) || !was_there(y + down))
        paint(map, ground, {corner.x + x, corner.y + y});
}

void look_around(ExploredMap& map, const Ground& ground) {
  for (int y = -SIGHT_RADIUS; y <= SIGHT_RADIUS; ++y) {
    // Half the width of a disc at this row: 14 in the middle, 9 at y = 10 and 0 at the rim.
    int half = int(std::sqrt(float(SIGHT_RADIUS * SIGHT_RADIUS - y * y)));
    for (int x = -half; x <= half; ++x) {
      Tile tile{map.middle.x + x, map.middle.y + y};
      // A chunk not met before starts with all bits clear. Masking with 15 also works for negative
      // tiles: -1 becomes 15.
      uint16_t& row = map.seen[key_of(chunk_of(tile))][size_t(tile.y & 15)];
      uint16_t bit = uint16_t(1 << (tile.x & 15));
      if (row & bit) continue;
      // Must come before paint(), which asks is_known() and would otherwise use the unknown
      // colour.
      row |= bit;
      paint(map, ground, tile);
    }
  }
}

}  // namespace

bool is_known(const ExploredMap& map, Tile tile) {
  // Uses find() because operator[] would add an empty chunk for each tile that is merely asked
  // about.
  auto found = map.seen.find(key_of(chunk_of(tile)));
  return found != map.seen.end() && found->second[size_t(tile.y & 15)] >> (tile.x & 15) & 1;
}

void update_explored_map(ExploredMap& map, const Ground& ground, Vec2 player) {
  Tile middle = tile_of(player);
  bool begins = map.picture.pixels().empty();
  if (begins) map.picture.replace(Pixels(TILES * PIXELS_PER_TILE, TILES * PIXELS_PER_TILE));
  if (ground.biome() != map.biome) {
    map.biome = ground.biome();
    // A new picture is painted completely below, so it has no stale rows.
    map.stale_rows = begins ? 0 : TILES;
  }
  if (begins || !(middle == map.middle)) {
    // A shift by the full width leaves no old tile in the picture, so move_to() paints them all.
    if (begins) map.middle = {middle.x + TILES, middle.y};  // forces a complete repaint
    move_to(map, ground, middle);
    look_around(map, ground);
  }
  for (int i = 0; i < ROWS_AT_ONCE && map.stale_rows > 0; ++i)
    paint_row(map, ground, --map.stale_rows);
}
