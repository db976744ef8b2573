#include "run/combat/enemy_damage.h"

#include "content/species.h"
#include "kit/sounds.h"
#include "run/challenge.h"
#include "run/enemies/enemy.h"
#include "run/events/capture.h"
#include "run/notices.h"
#include "run/player/damage.h"
#include "run/player/pacts.h"
#include "run/player/partner.h"
#include "run/player/wares.h"
#include "run/results/deeds.h"
#include "run/results/tally.h"
#include "run/run.h"
#include "run/world/drops.h"
#include "run/world/grass.h"
#include "run/world/halloween.h"
#include "run/world/visit.h"

namespace {

constexpr double FROZEN_DAMAGE_FACTOR = 1.25;
constexpr float GRASS_RADIUS = 34;  // pixels in which a hit cuts the grass
constexpr Colour SHIELD_COLOUR{0x9fd8ff}, SUPER_COLOUR{0xffe14d}, WEAK_COLOUR{0xa3abb8};
constexpr float FAINT_SECONDS = 0.9f;
constexpr float FLASH_INTERVAL = 0.4f;  // seconds, so that bodies stay visible under many hits
constexpr float NUMBER_HEIGHT = 19;     // world pixels above the head, over its health bar

void flash(Enemy& enemy, float strength) {
  if (enemy.flash_wait > 0) return;
  enemy.flash_wait = FLASH_INTERVAL;
  enemy.body.flash = strength;
}

// Returns the damage left after the shield.
double spend_shield(Run& run, Enemy& enemy, double damage) {
  double absorbed = std::min(enemy.shield.left, damage);
  enemy.shield.left -= absorbed;
  if (absorbed < damage) return damage - absorbed;
  float_number(run, enemy.head(NUMBER_HEIGHT), damage, SHIELD_COLOUR);
  flash(enemy, 0.5f);
  return 0;
}

void show_number(Run& run, const Enemy& enemy, double damage, const EnemyHit& hit) {
  int size = hit.effectiveness == Effectiveness::super ? 26 : enemy.boss ? 24 : 18;
  Colour colour = hit.effectiveness == Effectiveness::super  ? SUPER_COLOUR
                  : hit.effectiveness == Effectiveness::weak ? WEAK_COLOUR
                                                             : mix(hit.colour, Colour{}, 0.55f);
  float_number(run, enemy.head(NUMBER_HEIGHT), damage, colour, size);
}

void move_to_fallen(Run& run, Enemy& enemy) {
  Creature& body = run.enemies->fallen.add(enemy.body);
  body.fade = FAINT_SECONDS;
  do_once(body, Clip::faint, 1, true);
  run.enemies->alive.remove(enemy);
}

bool is_by_ally(const Run& run, const EnemyHit& hit) {
  return hit.by_ally || (run.partner && hit.move && hit.move == run.partner->move);
}

Dealt& credit(Run& run, const EnemyHit& hit) {
  if (is_by_ally(run, hit)) return run.tally->allies;
  return run.tally->of(hit.move ? hit.move->id : MoveId());
}

bool counts_as_boss(const Enemy& enemy) {
  return enemy.boss && enemy.role != EnemyRole::judgment;
}

// What follows from every death, whatever caused it.
void fall(Run& run, Enemy& enemy) {
  if (enemy.boss) unsay(run, fury_of(enemy));
  // A boss inside can bring a reward of its own in place of the rest. It is recognised by its
  // handle, so this comes before it leaves the living.
  if (!enemy.boss || !reward_inside(run, enemy)) {
    wares_after_kill(run, enemy);
    drop_loot(run, enemy);
  }
  move_to_fallen(run, enemy);
  offer_capture(run, enemy);  // an alpha is beaten when its handle leads nowhere
}

// Everything that follows from a kill, in this order.
void defeat(Run& run, Enemy& enemy, const EnemyHit& hit) {
  ++credit(run, hit).kills;
  happened(run, Deed::creature_felled, {.types = enemy.def.species->types});
  if (counts_as_boss(enemy)) happened(run, Deed::boss_beaten);
  note_kill(run, enemy, is_by_ally(run, hit) ? nullptr : hit.move ? hit.move : enemy.struck_by);
  heal_real(run, double(pact_sum(run, &PactEffects::kill_hp)));
  play(enemy.boss ? Sfx::bossDown : Sfx::faint);
  drop_candy(run, enemy);
  fall(run, enemy);
}

}  // namespace

void hurt_enemy(Run& run, Enemy& enemy, const EnemyHit& hit) {
  if (enemy.health.fallen()) return;
  bool frozen = enemy.ailments.has(Status::freeze);
  double damage = std::max(1.0, std::round(hit.amount * (frozen ? FROZEN_DAMAGE_FACTOR : 1)));
  cut_grass(run, enemy.body.at, GRASS_RADIUS);
  if (hit.move && !is_by_ally(run, hit)) note_blow(run, enemy, damage);
  if (enemy.shield.left > 0 && !hit.past_shield) damage = spend_shield(run, enemy, damage);
  if (damage <= 0) return;

  if (hit.move) enemy.struck_by = hit.move;
  credit(run, hit).damage += enemy.health.hit(damage);
  if (!hit.quiet) show_number(run, enemy, damage, hit);
  if (!enemy.boss) enemy.push += direction(hit.way) * hit.push;
  flash(enemy, 1);
  if (!hit.quiet) play(Sfx::hit);
  if (enemy.health.fallen()) defeat(run, enemy, hit);
}

void finish_off(Run& run, Enemy& enemy) {
  hurt_enemy(run, enemy, {.amount = std::ceil(enemy.health.hp()), .past_shield = true});
}

void self_destruct(Run& run, Enemy& enemy) {
  if (enemy.health.fallen()) return;
  enemy.health.begin(1, enemy.health.max());
  finish_off(run, enemy);
}

void hurt_by_weather(Run& run, Enemy& enemy, double damage) {
  if (enemy.health.fallen()) return;
  enemy.health.hit(damage);
  flash(enemy, 1);
  if (!enemy.health.fallen()) return;
  count_in_run(run, Deed::creature_felled);
  if (counts_as_boss(enemy)) count_in_run(run, Deed::boss_beaten);
  fall(run, enemy);
}

void give_back(Run& run, Enemy& enemy, double health) {
  run.tally->others.damage -= enemy.health.heal(health);
}

// Also bosses, which no hit moves: a revived player needs room to get away.
void push_back(Run& run, Vec2 from, float reach, float speed) {
  run.enemies->alive.each([&](Enemy& enemy) {
    Vec2 way = enemy.body.at - from;
    if (length(way) <= reach) enemy.push = direction(way) * speed;
  });
}
