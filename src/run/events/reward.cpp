#include "run/events/reward.h"

#include "run/enemies/difficulty.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/pickups.h"

namespace {

constexpr int GEMS = 5;
constexpr Vec2 AROUND{26, 18};

}  // namespace

void leave_reward(Run& run, Vec2 at, const Reward& reward) {
  using enum PickupKind;
  scatter(run, coin, at, reward.coins, 5, AROUND);
  scatter(run, heal, at, reward.berries, 1, AROUND);
  scatter(run, ticket, at, reward.tickets, 1, AROUND);
  scatter(run, item, at, reward.items, 1, AROUND);
  for (int i = 0; i < reward.helps; ++i) drop(run, run.rng.chance(0.5f) ? magnet : bomb, at);
  if (reward.levels <= 0) return;
  double worth = double(reward.levels) * level_xp(run, run.player->level);
  scatter(run, big_xp, at, GEMS, std::ceil(worth / GEMS), AROUND);
}

const Reward& draw_lot(Run& run, std::span<const Lot> lots) {
  return run.rng.weighted(lots, &Lot::weight).reward;
}
