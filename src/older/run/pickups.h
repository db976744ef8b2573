#pragma once

// Pickups from defeated enemies and chests: experience, coins and a few power-ups. They fly to a
// player who is near.

#include "engine/maths.h"
#include "engine/pool.h"

struct Enemy;

namespace older {

struct Scene;

enum class PickupKind : uint8_t { xp, xp_big, coin, ticket, heal, magnet, bomb, item };
constexpr float COIN_VALUE = 5;  // Vorlanedas
constexpr Colour BLAST{0xff7b3d};

struct Pickup {
  PickupKind kind = PickupKind::xp;
  float value = 0;  // experience, coins or tickets
  Vec2 at, velocity;
  bool pulled = false;  // attracted from any distance
};

struct Pickups {
  Pool<Pickup> all;
};

void drop(Scene& scene, Vec2 at, PickupKind kind, float value = 0);
void drop_loot(Scene& scene, const Enemy& fallen);
void update_pickups(Scene& scene, float dt);

}  // namespace older
