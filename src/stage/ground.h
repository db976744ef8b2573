#pragma once

// The endless terrain: where there is floor, rock and water, collision with it, and the current
// biome. Its shape follows from the seed alone and never changes; the biome decides its colours and
// what its lakes hold. An arena is a ground too, with a plan and a look of its own.

#include <optional>
#include <vector>

#include "stage/arena.h"
#include "stage/biomes.h"

constexpr int CHUNK_TILES = 16;  // the ground is generated and painted in chunks of this size
constexpr float CHUNK = TILE * CHUNK_TILES;

Tile tile_of(Vec2 at);  // the corner of tile 0, 0 is the origin
Vec2 middle_of(Tile tile);
double from_origin(Tile tile);  // to its middle, in tiles
Tile chunk_of(Vec2 at);
inline Tile chunk_of(Tile tile) {
  return {tile.x >> 4, tile.y >> 4};
}

class Ground {
 public:
  explicit Ground(int seed = 1);
  explicit Ground(const Arena& arena);
  int seed() const { return seed_; }
  const Arena* arena() const { return arena_ ? &*arena_ : nullptr; }

  Terrain terrain(Tile tile) const;
  bool is_floor(Tile tile) const { return terrain(tile) == Terrain::floor; }
  bool is_floor(Tile from, Tile to) const;        // and all between
  bool is_open(Tile tile, int reach = 1) const {  // floor, and so is all around it
    return is_floor({tile.x - reach, tile.y - reach}, {tile.x + reach, tile.y + reach});
  }
  // Distance from the visible shore in ground pixels, positive in the water, negative on land. Only
  // exact up to about 8.
  float depth(Vec2 at) const;
  Liquid liquid_at(Vec2 at) const;  // by the visible shore

  // Collision: the position of a circle after rocks have pushed it out.
  Vec2 collide(Vec2 at, float radius) const;
  // Whether a projectile is blocked. It only tests both ends and the middle, so use it for short
  // steps.
  bool wall_between(Vec2 from, Vec2 to) const;

  // The biomes of the endless map form a cycle, so that any number is one of them; only an arena
  // can be in the ruins. A change fades in over 2.6 seconds.
  void set_biome(int number, bool at_once = false);
  void step(float dt);
  int biome() const { return biome_; }
  int last_biome() const { return last_biome_; }
  float fade() const { return fade_; }  // of the change of biome: 1 when it is complete
  float eased_fade() const { return smooth(fade_); }
  const Biome& look() const { return ::biome(biome_); }

 private:
  // Cached terrain of a chunk. Chunks that are 16 apart share a slot, so that memory use stays
  // constant.
  struct Known {
    int x, y;
    uint8_t tiles[CHUNK_TILES * CHUNK_TILES];
  };
  // The bit field of each answer: 0 for unknown, otherwise the answer plus one.
  struct Bits {
    int from, mask;
  };
  static constexpr Bits BARE{0, 3}, LAKES{2, 3}, TERRAIN{4, 7};
  uint8_t& known(Tile tile) const;
  template <class Answer>
  Answer recall(Tile tile, Bits what, Answer (Ground::*find_out)(Tile) const) const;
  Terrain find_terrain(Tile tile) const;
  Terrain line_shores(Tile tile) const;   // with rocks
  Terrain bare_terrain(Tile tile) const;  // before that
  Terrain work_out(Tile tile) const;
  bool is_lake(Tile tile) const;
  bool near_lake(Tile tile) const;
  enum class Lakes : uint8_t { none, some, all };  // of a tile and the eight around it
  Lakes count_lakes(Tile tile) const;

  int seed_;
  std::optional<Arena> arena_;
  int biome_ = 0, last_biome_ = 0;
  float fade_ = 1;
  mutable std::vector<Known> known_;
};

// A circle pushed out of a rectangle, by the nearest way.
Vec2 push_rect(Vec2 at, float radius, const Rect& r);
// Pushes a point out to at least `room` from the centre, toward `otherwise` when it is exactly
// there.
Vec2 push_disc(Vec2 at, Vec2 centre, float room, Vec2 otherwise);
