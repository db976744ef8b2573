#pragma once

// Endless grass with pools, trees and rocks. It comes in square pieces around the player; one that
// was left far behind is forgotten, and comes back as it was at first.

#include <map>
#include <utility>
#include <vector>

#include "engine/canvas.h"
#include "older/run/pond.h"
#include "older/run/thing.h"

struct Enemy;

namespace older {

struct Scene;

struct Piece {
  std::vector<Pond> ponds;
  std::vector<std::pair<PictureId, Vec2>> flat;  // earth and flowers
  std::vector<Thing> things;
  std::vector<Thing> plants;  // that nobody runs into
};

// Of a bomb that went off under the player: it also strikes wild ones, a moment later.
struct Blast {
  Vec2 at;
  float t = 0;  // seconds until then, also while the run is paused
  double damage = 0;
};

struct Land {
  using Spot = std::pair<int, int>;
  int seed = 0;
  std::map<Spot, Piece> pieces;
  Spot player_in = {99999, 99999};
  float lava_t = 0;  // seconds until it burns the player again
  std::vector<Blast> blasts;
};

void begin_land(Scene& scene);
void update_land(Scene& scene);  // brings pieces and lets them go

Land::Spot piece_at(Vec2 at);
// act(piece) for the nine around a place.
template <class AnyLand, class Do>
void each_piece_near(AnyLand& land, Vec2 at, Do act) {
  const Land::Spot middle = piece_at(at);
  for (int x = middle.first - 1; x <= middle.first + 1; ++x)
    for (int y = middle.second - 1; y <= middle.second + 1; ++y)
      if (auto found = land.pieces.find({x, y}); found != land.pieces.end()) act(found->second);
}

Vec2 push_out(const Land& land, Vec2 at, float radius);  // of trees and rocks
Liquid liquid_at(const Land& land, Vec2 at);
Vec2 free_spot(Scene& scene, Vec2 near, float radius);

// What the ground leaves of their speed. Lava hurts.
float ground_of_player(Scene& scene, float dt);
float ground_of_enemy(Scene& scene, Enemy& enemy, float dt);

void draw_land(Canvas& canvas, const Scene& scene, const Rect& seen);

}  // namespace older
