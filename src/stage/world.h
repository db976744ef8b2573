#pragma once

// The endless world: terrain and props, streamed in chunks around the player. Chunks ahead are
// generated, those far behind despawn. Everything follows from one seed.

#include <array>
#include <memory>
#include <optional>
#include <vector>

#include "engine/pool.h"
#include "engine/random.h"
#include "stage/ground.h"
#include "stage/prop.h"

struct Scenery;

struct GrassTuft {
  Vec2 foot;
  float phase;  // of its swaying
};
// A tuft may stand so far right of its chunk or below it, in world pixels.
constexpr Vec2 GRASS_BEYOND{10, 10};

// A collision shape: a trunk, a rock, or the ring of posts around an altar of legends.
struct Obstacle {
  Vec2 at;
  float radius;
  bool ring;
};

struct Chunk {
  Tile at;
  enum { unknown, planned, made } state = unknown;
  std::vector<Handle<Prop>> finds;  // its interactive props
  std::vector<Handle<Prop>> props;
  std::vector<Prop> plan;  // its props before conflicts with neighbours are resolved
  std::vector<Obstacle> obstacles;
  std::vector<GrassTuft> grass;  // from the back to the front
};

struct Finds {
  bool any = true;      // chests, springs and altars
  bool traps = true;    // off where nothing could trigger them
  bool legends = true;  // some altars call a legendary creature
  float chests = 1;     // factor on their number
};

// The world always exists within a square of at least this size around the centre, in world pixels.
constexpr int CHUNKS_ALIVE = 2;  // to each side
constexpr float WORLD_ALIVE = 2 * CHUNKS_ALIVE * CHUNK;

class World {
 public:
  explicit World(int seed, Finds wanted = {});
  explicit World(const Arena& arena);
  ~World();

  Ground ground;
  Pool<Prop> props;    // others may change props and call `despawn`, but not add any
  Finds finds;         // for chunks generated from now on
  int chest_tier = 0;  // 0 to 5: how precious the chests for sale look
  bool halloween = false;
  // Paint the next biome's pictures ahead of time.
  bool expects_next_biome = true;

  // Generates everything around a place at once, for the start of a run or a teleport.
  void fill(Vec2 centre);
  // Call once a frame: streams chunks and deletes removed props.
  void follow(Vec2 centre, float dt);
  float time() const { return time_; }

  // Despawns a prop. It can't be used any more, but stays visible for `seconds`, fading out in the
  // last `fade` of them.
  void despawn(Prop& prop, float seconds = 0, float fade = 0);

  const Chunk* chunk(Tile at) const;  // null if it isn't generated
  // Those that are made, from the back to the front.
  template <class Do>
  void each_chunk(Vec2 from, Vec2 to, Do act) const;
  // All interactive props near a point, in a stable order.
  template <class Do>
  void each_find_near(Vec2 at, Do act);

  // Clears an area for good, to make room for a house.
  void clear(const Rect& area);
  bool is_cleared(Vec2 at) const;
  // Appends the positions of the grass that was cut.
  void cut_grass(Vec2 at, float radius, std::vector<Vec2>& cut);

  // Moves a body with collision: it slides along rocks and trees and never gets through them.
  Vec2 walk(Vec2 from, Vec2 by, float radius) const;
  Vec2 collide(Vec2 at, float radius) const;     // pushed out of rocks, trees and the like, once
  Vec2 push_from_springs(Vec2 at) const;         // wild creatures avoid them
  bool is_blocked(Vec2 at, float radius) const;  // also by lava
  // A spawn position that is never inside a wall.
  Vec2 free_spot(Vec2 near, float radius, Random& random) const;

  // The pictures of the world. Drawing paints them when they are first needed, which changes
  // nothing else, so even a constant world lends them. Only one thread at a time may draw a world
  // or paint ahead for it.
  Scenery& scenery() const { return *scenery_; }

 private:
  // The slot of a chunk, which may currently hold another one.
  static size_t slot(Tile at) { return size_t((at.y & 7) * 8 + (at.x & 7)); }
  bool is_planned(Tile at) const;
  void forget_far_chunks();
  // Plans or generates one chunk, to spread the work over frames. False when there is nothing left
  // to do.
  bool make_more();
  std::optional<Tile> next_missing() const;
  std::optional<Tile> next_unplanned(Tile around) const;
  void plan(Tile chunk);
  void make(Tile chunk);
  void keep_clear(Chunk& chunk);

  Vec2 centre_;
  float time_ = 0;
  std::array<Chunk, 64> chunks_;  // those alive lie less than 8 apart
  // Everything around this chunk is generated, and nothing is too far away.
  std::optional<Tile> whole_around_;
  std::vector<Handle<Prop>> leaving_;
  std::vector<Rect> cleared_;
  std::unique_ptr<Scenery> scenery_;
};

template <class Do>
void World::each_chunk(Vec2 from, Vec2 to, Do act) const {
  Tile first = chunk_of(from), last = chunk_of(to);
  for (int y = first.y; y <= last.y; ++y)
    for (int x = first.x; x <= last.x; ++x)
      if (const Chunk* found = chunk({x, y})) act(*found);
}

template <class Do>
void World::each_find_near(Vec2 at, Do act) {
  constexpr Vec2 FAR{CHUNK, CHUNK};
  each_chunk(at - FAR, at + FAR, [&](const Chunk& near) {
    for (Handle<Prop> handle : near.finds)
      if (Prop* prop = props.get(handle); prop && prop->leaving <= 0) act(*prop);
  });
}
