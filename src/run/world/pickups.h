#pragma once

// Pickups: experience, coins, berries, magnets. They fly to the player when it comes near.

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
  sphere,  // for capturing creatures
  candy,   // of Halloween
};
constexpr int PICKUP_KINDS = int(PickupKind::candy) + 1;

struct Pickup {
  PickupKind kind = PickupKind::xp;
  double value = 1;  // amount of experience or coins, or the number of things
  Vec2 at = {}, velocity = {};
  bool pulled = false;  // flies to the player from any distance
  float age = 0;
};
// Of more than these the oldest experience is collected at once. All kinds count, but whatever else
// was dropped waits for the player as long as the run lasts.
constexpr int PICKUP_CAP = 300;

struct Pickups {
  Pool<Pickup> all;
};

Pickup& drop(Run& run, PickupKind kind, Vec2 at, double value = 1);
// Several, scattered around the place.
void scatter(Run& run, PickupKind kind, Vec2 at, int count, double value, Vec2 within);
void collect(Run& run, PickupKind kind, double value);

bool can_collect(const Run& run);  // neither in the air nor fallen
void pull_all(Run& run);           // all pickups fly to the player
void collect_flying(Run& run);     // at once, when they won't reach it any more
void update_pickups(Run& run, float dt);
void draw_pickups(Canvas& canvas, const Run& run);
const Icon& icon_of(PickupKind kind);  // from `coin` on
