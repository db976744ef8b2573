#pragma once

// A round place of battle, shut in by rocks, where a rift leads. It looks like one of the themes,
// and its middle is the middle of tile 0, 0.

#include <string_view>

#include "stage/tiles.h"

struct Theme;

class Arena {
 public:
  // The meadow when there is no such theme. The radius counts in tiles, up to the rocks.
  explicit Arena(std::string_view theme, int seed, double radius = 11);

  int land() const { return land_; }
  int seed() const { return seed_; }
  const Theme& theme() const;
  Terrain terrain(Tile tile) const;
  bool has_room(Tile tile) const;  // for trees and the like, if it is floor

 private:
  bool is_kept_free(Tile tile) const;

  int land_, seed_;
  double radius_;
};
