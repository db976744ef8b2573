#pragma once

// The land as the minimap shows it: a small picture around the player that moves along, and a
// memory of every place that was once in sight.

#include <unordered_map>

#include "engine/picture.h"
#include "stage/ground.h"

struct LandMap {
  static constexpr int TILES = 50;  // of the picture's side
  static constexpr int CELLS = 2;   // pixels of it for a tile's side

  Picture picture;
  Tile middle;  // of the picture
  int biome = -1;

  // By chunk: a bit for each of its tiles, rows from the top.
  using Seen = std::array<uint16_t, CHUNK_TILES>;
  std::unordered_map<uint64_t, Seen> seen;

  int stale_rows = 0;  // of tiles, from the top: they still show the last land
};

constexpr int SIGHT = 14;  // tiles
void update_land_map(LandMap& map, const Ground& ground, Vec2 player);
bool is_known(const LandMap& map, Tile tile);
