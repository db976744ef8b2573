/*
 * Finds the gift of an evolved move in four tables and triggers it during casts, at most once per
 * cooldown of the move.
 */
#include "run/moves/evolved_gifts.h"

#include "run/enemies/enemy.h"
#include "run/player/player.h"
#include "run/run.h"

namespace {

constexpr double GIFT_COOLDOWN = 2.4;  // seconds, for each move
constexpr float TARGET_RANGE = 380;    // pixels

}  // namespace

const GiftRow* gift_of(const PlayerMove& move) {
  for (auto rows : {STROKE_GIFTS, PLACE_GIFTS, SHOT_GIFTS, GROUND_GIFTS})
    for (const GiftRow& row : rows)
      if (row.move == move.id && row.alt == move.alt) return &row;
  return nullptr;
}

void use_gift(Run& run, const Cast& cast) {
  PlayerMove& move = *cast.move;
  if (run.run_time < move.gift_at || run.player->target_far > TARGET_RANGE) return;
  const GiftRow* row = gift_of(move);
  if (!row) return;
  // Set before the gift runs, so a cast that the gift brings about can't trigger it again.
  move.gift_at = run.run_time + GIFT_COOLDOWN;
  row->use(run, cast, row->gift);
}

Vec2 target_of(Run& run, const Cast& cast) {
  constexpr float REACH = 340, DEFAULT_DISTANCE = 150;
  const Enemy* enemy = nearest(run, cast.from, REACH);
  return enemy ? enemy->body.at : cast.ahead(DEFAULT_DISTANCE);
}

void afflict_all(Run& run, Vec2 at, float radius, Status status, float seconds) {
  // Scales the status by its normal length: 1 s of one that lasts 4 s gives 0.25.
  run.enemies->alive.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, at) <= radius)
      afflict(run, enemy, status, seconds / row_of(status).seconds);
  });
}
