#pragma once

// Endless grass with ponds, trees and rocks, generated in square chunks around the player. Distant
// chunks are deleted, and generated again in their first state when the player returns.

#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "engine/picture.h"
#include "older/run/pond.h"
#include "older/run/prop.h"

struct Enemy;

namespace older {

struct Scene;

struct Chunk {
  std::vector<Pond> ponds;
  std::vector<std::pair<PictureId, Vec2>> flat;  // earth and flowers
  std::vector<Prop> props;
  std::vector<Prop> plants;  // which are only seen
};

// A triggered bomb trap, which also hits enemies a moment later.
struct Blast {
  Vec2 at;
  float t = 0;  // seconds until then, also while the run is paused
  double damage = 0;
};

struct World {
  using Spot = std::pair<int, int>;
  int seed = 0;
  std::map<Spot, Chunk> chunks;
  std::optional<Spot> centre;  // chunk that the player was in last
  float lava_t = 0;            // seconds until it burns the player again
  std::vector<Blast> blasts;
};

void begin_world(Scene& scene);
void update_world(Scene& scene);  // generates chunks near the player, and deletes distant ones

World::Spot chunk_at(Vec2 at);
// Calls act(chunk) for the chunk at a place and its eight neighbours.
template <class AnyWorld, class Do>
void each_chunk_near(AnyWorld& world, Vec2 at, Do act) {
  const World::Spot middle = chunk_at(at);
  for (int x = middle.first - 1; x <= middle.first + 1; ++x)
    for (int y = middle.second - 1; y <= middle.second + 1; ++y)
      if (auto found = world.chunks.find({x, y}); found != world.chunks.end()) act(found->second);
}

Vec2 push_out(const World& world, Vec2 at, float radius);  // of trees and rocks
Liquid liquid_at(const World& world, Vec2 at);
Vec2 free_spot(Scene& scene, Vec2 near, float radius);

// The speed factor of the ground under a creature. Also deals the damage of lava.
float ground_of_player(Scene& scene, float dt);
float ground_of_enemy(Scene& scene, Enemy& enemy, float dt);

}  // namespace older
