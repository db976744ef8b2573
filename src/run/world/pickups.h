#pragma once

// What lies on the ground to be collected: experience, coins, berries, magnets. It drifts a little,
// and flies to whoever comes near.

#include "engine/canvas.h"
#include "engine/pool.h"

struct Icon;
struct Run;

enum class PickupKind : uint8_t {
  xp,
  big_xp,
  coin,
  ticket,
  ticket10,
  capsule_coin,
  gold_capsule_coin,
  heal,
  magnet,
  bomb,
  item,
  sphere,  // to capture a creature with
  candy,   // of Halloween
};
constexpr int PICKUP_KINDS = int(PickupKind::candy) + 1;

struct Pickup {
  PickupKind kind = PickupKind::xp;
  double value = 1;  // experience, coins, or how many
  Vec2 at = {}, velocity = {};
  bool pulled = false;  // it comes, however far it is
  float age = 0;
};
constexpr int PICKUP_CAP = 300;  // of more than these the oldest experience is collected at once

struct Pickups {
  Pool<Pickup> all;
};

Pickup& drop(Run& run, PickupKind kind, Vec2 at, double value = 1);
// Several, scattered around the place.
void scatter(Run& run, PickupKind kind, Vec2 at, int count, double value, Vec2 within);
void collect(Run& run, PickupKind kind, double value);

void pull_all(Run& run);  // everything that lies there flies to the player
void update_pickups(Run& run, float dt);
void draw_pickups(Canvas& canvas, const Run& run);
const Icon& icon_of(PickupKind kind);  // from `coin` on
