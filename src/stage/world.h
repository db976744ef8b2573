#pragma once

// The endless land with all that stands on it, kept alive around whoever walks there: chunks ahead
// are filled with trees, rocks and finds, those far behind are forgotten. The ground is the same
// for ever, and what stands on it comes from the same seed.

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

// What a walker runs into: a trunk, a rock, or the ring of posts around an altar of legends.
struct Obstacle {
  Vec2 at;
  float radius;
  bool ring;
};

struct Chunk {
  Tile at;
  enum { unknown, planned, made } state = unknown;
  std::vector<Handle<Prop>> finds;  // those of its props that are no scenery
  std::vector<Handle<Prop>> props;
  std::vector<Prop> plan;  // as if it were alone
  std::vector<Obstacle> obstacles;
  std::vector<GrassTuft> grass;  // from the back to the front
};

struct Finds {
  bool any = true;      // chests, springs and altars
  bool traps = true;    // not where nobody walks into them
  bool legends = true;  // some altars call a legendary creature
  float chests = 1;     // times as many of them
};

// Around the middle, the land is always there over a square of at least so many world pixels.
constexpr int CHUNKS_ALIVE = 2;  // to each side
constexpr float LAND_ALIVE = 2 * CHUNKS_ALIVE * CHUNK;

class World {
 public:
  explicit World(int seed, Finds wanted = {});
  explicit World(const Arena& arena);
  ~World();

  Ground ground;
  Pool<Prop> props;    // from outside, only changed and let go
  Finds finds;         // of what is made from now on
  int chest_tier = 0;  // 0 to 5: how precious the chests for sale look
  bool halloween = false;
  // Lands come one after the other: while there is time, the next one's pictures are painted.
  bool expects_next_land = true;

  // All around, at once: when someone appears there.
  void fill(Vec2 centre);
  // Once a frame. Lets go what was removed since the last one.
  void follow(Vec2 centre, float dt);
  Vec2 centre() const { return centre_; }
  float time() const { return time_; }

  // Nobody meets the prop any more. It is still seen for `seconds`, in the last of which it fades.
  void let_go(Prop& prop, float seconds = 0, float fade = 0);

  const Chunk* chunk(Tile at) const;  // nothing when it is not made
  // Those that are made, from the back to the front.
  template <class Do>
  void each_chunk(Vec2 from, Vec2 to, Do act) const;
  // All that may be found near a point, in an order that never changes.
  template <class Do>
  void each_find_near(Vec2 at, Do act);

  // From now on nothing grows there, so that a house has room.
  void clear(const Rect& area);
  bool is_cleared(Vec2 at) const;
  // Appends where the cut grass stood.
  void cut_grass(Vec2 at, float radius, std::vector<Vec2>& cut);

  // How far a body comes: it slides along rocks and trees, and never gets into or through them.
  Vec2 walk(Vec2 from, Vec2 by, float radius) const;
  Vec2 collide(Vec2 at, float radius) const;     // pushed out of rocks, trees and the like, once
  Vec2 push_from_springs(Vec2 at) const;         // wild creatures go around them
  bool is_blocked(Vec2 at, float radius) const;  // also by lava
  // A place for a newcomer, never in a wall.
  Vec2 free_spot(Vec2 near, float radius, Random& random) const;

  Scenery& scenery() const { return *scenery_; }  // its pictures, for `draw_world`

 private:
  // The place of a chunk; another one may be there.
  static size_t slot(Tile at) { return size_t((at.y & 7) * 8 + (at.x & 7)); }
  bool is_planned(Tile at) const;
  void forget_far_chunks();
  // Plans or makes one chunk, so that no frame is much longer than the others. False when all is
  // there.
  bool make_more();
  std::optional<Tile> next_missing() const;
  std::optional<Tile> next_unplanned(Tile around) const;
  void plan(Tile chunk);
  void make(Tile chunk);
  void keep_clear(Chunk& chunk);

  Vec2 centre_;
  float time_ = 0;
  std::array<Chunk, 64> chunks_;      // those alive lie less than 8 apart
  std::optional<Tile> whole_around_;  // this chunk all is there, and nothing too far away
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
