#pragma once

// The arena inside a rift: a round area enclosed by rocks, in the look of one of the biomes. Its
// centre is the centre of tile 0, 0.

#include <string_view>

#include "stage/tiles.h"

struct ArenaPlan;

class Arena {
 public:
  // An unknown key gives the meadow. The radius is in tiles, up to the rocks.
  explicit Arena(std::string_view biome, int seed, double radius = 11);

  int biome() const { return biome_; }
  int seed() const { return seed_; }
  const ArenaPlan& plan() const;
  Terrain terrain(Tile tile) const;
  bool has_room(Tile tile) const;  // for trees and other props, if it is floor

 private:
  bool is_kept_free(Tile tile) const;

  int biome_, seed_;
  double radius_;
};
