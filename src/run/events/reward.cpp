/*
 * Turns a Reward into pickups around a point, and draws one reward at random from weighted lots.
 */
#include "run/events/reward.h"

#include "run/enemies/difficulty.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/pickups.h"

namespace {

constexpr int GEM_COUNT = 5;
constexpr Vec2 SPREAD{26, 18};

}  // namespace

void leave_reward(Run& run, Vec2 at, const Reward& reward) {
  using enum PickupKind;
  scatter(run, coin, at, reward.coins, 5, SPREAD);
  scatter(run, heal, at, reward.berries, 1, SPREAD);
  scatter(run, ticket, at, reward.tickets, 1, SPREAD);
  scatter(run, item, at, reward.items, 1, SPREAD);
  for (int i = 0; i < reward.magnets_or_bombs; ++i)
    drop(run, run.rng.chance(0.5f) ? magnet : bomb, at);
  if (reward.levels <= 0) return;
  // Split over five gems, each rounded up: a tenth of a level that needs 230 is 23, so 4.6 becomes
  // 5 each and 25 in all.
  double worth = double(reward.levels) * level_xp(run, run.player->level);
  scatter(run, big_xp, at, GEM_COUNT, std::ceil(worth / GEM_COUNT), SPREAD);
}

const Reward& draw_lot(Run& run, std::span<const Lot> lots) {
  return run.rng.weighted(lots, &Lot::weight).reward;
}
