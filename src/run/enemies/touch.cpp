/*
 * Resolves one contact between an enemy and the player: the player is hurt, the enemy bounces off,
 * and thorns, slowing and status effects from items and the ability strike back.
 */
#include "run/enemies/touch.h"

#include "run/combat/enemy_damage.h"
#include "run/enemies/enemy.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"

namespace {

constexpr float BOUNCE_SPEED = 150;  // pixels a second
constexpr Colour THORNS{0x9aa6b5};

void prick(Run& run, Enemy& enemy, Vec2 way, float damage, float push) {
  if (damage > 0)
    hurt_enemy(run, enemy, {.amount = double(damage), .colour = THORNS, .way = -way, .push = push});
}

void retaliate(Run& run, Enemy& enemy, Vec2 way) {
  float level = float(run.player->level);
  each_item(run, [&](const ItemEffects& fx) {
    // Each item pricks on its own: 4 thorns and 0.5 a level make 9 at level 10.
    prick(run, enemy, way, fx.thorns + fx.thorns_level * level, THORNS_PUSH);
    if (fx.chill > 0) add_slow(enemy, fx.chill, fx.chill_t);
  });
  const AbilityEffects& fx = ability_fx(run);
  prick(run, enemy, way, fx.thorns + fx.thorns_level * level, 60);
  if (fx.contact != Status::none && run.rng.chance(fx.contact_chance))
    afflict(run, enemy, fx.contact);
}

}  // namespace

void touch_player(Run& run, Enemy& enemy, Vec2 way) {
  enemy.touch_wait = TOUCH_INTERVAL;
  strike_pose(enemy, angle(way));
  hurt_player(run, {.amount = damage_now(enemy), .type = enemy.attack_type()});
  enemy.push = way * -BOUNCE_SPEED;
  // Comes last because it can hurt the enemy, whose damage and pose are needed before.
  retaliate(run, enemy, way);
}
