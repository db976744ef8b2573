#pragma once

// The map behind the minimap: a small picture that follows the player, and a record of every tile
// that was ever in sight.

#include <unordered_map>

#include "engine/picture.h"
#include "stage/ground.h"

struct ExploredMap {
  static constexpr int TILES = 50;           // of the picture's side
  static constexpr int PIXELS_PER_TILE = 2;  // of a tile's side in it

  Picture picture;
  Tile middle;  // of the picture
  int biome = -1;

  // By chunk: a bit for each of its tiles, rows from the top.
  using Seen = std::array<uint16_t, CHUNK_TILES>;
  std::unordered_map<uint64_t, Seen> seen;

  int stale_rows = 0;  // of tiles, from the top: still in the colours of the last biome
};

constexpr int SIGHT_RADIUS = 14;  // tiles
void update_explored_map(ExploredMap& map, const Ground& ground, Vec2 player);
bool is_known(const ExploredMap& map, Tile tile);
