/*
 * Works out the terrain of a round arena one tile at a time from the biome's plan and the seed,
 * storing no map. The tests in `terrain` go by precedence: the border, the area kept free,
 * pillars, pools, and otherwise floor.
 */
#include "stage/arena.h"

#include "stage/biomes.h"
#include "stage/noise.h"

namespace {

constexpr double ROCK_RING_WIDTH = 7;  // tiles; beyond it there is nothing

double from_middle(Tile tile, int down = 0) {
  double x = tile.x, y = tile.y - down;
  return std::sqrt(x * x + y * y);
}

}  // namespace

Arena::Arena(std::string_view biome, int seed, double radius)
    : biome_(biome_of(biome)), seed_(seed), radius_(radius) {}

const ArenaPlan& Arena::plan() const {
  return ::biome(biome_).arena;
}

// The player enters below the middle, and the boss waits above it.
bool Arena::is_kept_free(Tile tile) const {
  constexpr int BOSS_ROW = -5;
  // A lane five tiles wide from row -6 to row 5, a circle around the middle, and one around the
  // boss at 0, -5.
  return (std::abs(tile.x) <= 2 && tile.y >= -6 && tile.y <= 5) || from_middle(tile) < 2.5 ||
         from_middle(tile, BOSS_ROW) < plan().clearing;
}

Terrain Arena::terrain(Tile tile) const {
  double far = from_middle(tile);
  // With a radius of 11, rocks stand from 11 up to just under 18 tiles.
  if (far >= radius_) return far < radius_ + ROCK_RING_WIDTH ? Terrain::wall : Terrain::nothing;
  if (is_kept_free(tile)) return Terrain::floor;
  // Pillars are squares of two tiles.
  if (far < radius_ - 2 && hash_unit(tile.x >> 1, tile.y >> 1, seed_ + 31) < plan().pillars)
    return Terrain::wall;
  bool wet = far < radius_ - 1.5 && fbm(tile.x / 3.2, tile.y / 3.2, seed_ + 37) < plan().pools;
  return wet ? Terrain::liquid : Terrain::floor;
}

bool Arena::has_room(Tile tile) const {
  return from_middle(tile) < radius_ - 1.2 && !is_kept_free(tile);
}
