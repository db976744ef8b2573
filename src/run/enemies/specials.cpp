/*
 * Carries out what enemies do besides touching the player. `use_special` chooses by behaviour:
 * attackers shoot or hand `warn` an area with its harm, while healers and summoners work on the
 * pool of living enemies. Shielding and the bomber's fuse have entry points of their own. No
 * cooldown of the acting enemy is kept here, so callers must time the calls.
 */
#include "run/enemies/specials.h"

#include "content/species.h"
#include "kit/colours.h"
#include "run/combat/targets.h"
#include "run/combat/warning.h"
#include "run/enemies/enemy.h"
#include "run/enemies/enemy_shots.h"
#include "run/enemies/spawner.h"
#include "run/modes.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "stage/particles.h"

namespace {

constexpr int MAX_LED = 8, MAX_MINIONS = 20, CALLED_AT_ONCE = 4;
constexpr int MAX_ENEMIES_TO_CALL = ENEMY_CAP + 15;
constexpr float MINION_RADIUS = 14;  // pixels that must be free
constexpr Colour HEALING = GREEN, SHIELDING{0x7fc8ff}, CALLING = VIOLET, FUSE{0xff7b3d};

Harm harm_of(const Enemy& enemy, float factor) {
  return {.amount = shot_damage(enemy) * factor, .type = enemy.attack_type()};
}

void fire_beam(Run& run, Enemy& enemy, Vec2 way) {
  warn(run, {.area = strip(enemy.body.at, angle(way), 360, 22),
             .harm = harm_of(enemy, 1.05f),
             .colour = colour_of(enemy.attack_type())});
  do_once(enemy.body, Clip::charge, 1.2f);
}

void mark_ground(Run& run, Enemy& enemy) {
  // The first area lies under the player; further ones, if any, are scattered around that
  // position.
  Vec2 at = run.player->body.at;
  for (int i = run.rng.between(1, enemy.def.zones); i > 0; --i) {
    warn(run, {.area = disc(at, 44),
               .delay = 1.2f,
               .harm = harm_of(enemy, 0.95f),
               .colour = colour_of(enemy.attack_type())});
    at = run.player->body.at + Vec2{run.rng.range(-70, 70), run.rng.range(-55, 55)};
  }
  do_once(enemy.body, Clip::shoot);
}

// Their healing scales with the player's strength.
void heal_others(Run& run, Enemy& healer) {
  constexpr float REACH = 150;
  constexpr int MANY_HEALERS = 4;
  float growth = std::max(1.f, attack_power(run) / base_attack_power(run));
  // Four times the base attack power gives 0.07 * 1.62, about 11% of the maximum health; the limit
  // is 17.5%.
  double share = 0.07 * std::min(2.5, std::pow(double(growth), 0.35));
  int healers = 0;
  run.enemies->alive.each(
      [&](const Enemy& enemy) { healers += enemy.def.behaviour == Behaviour::healer; });
  // Healers are counted across the whole run, not only within reach.
  if (healers > MANY_HEALERS) share *= 0.9;
  run.enemies->alive.each([&](Enemy& enemy) {
    // The healer is in this pool too, at distance 0, so it also heals itself.
    if (distance(enemy.body.at, healer.body.at) <= REACH)
      enemy.health.heal(enemy.health.max() * share);
  });
  do_once(healer.body, Clip::charge);
  run.particles->ring(healer.body.at, 8, REACH, HEALING, 0.5f);
}

// Where all enemies have one type, minions of another one are replaced by the leader's own kind.
EnemyDef minion_for(const Run& run, const EnemyDef& leader) {
  const bool fits = !mode_of(run).one_type || leader.minion->has(run.setup.type);
  // Experience never falls below 1: a leader worth 1 would otherwise give a minion worth 0.
  return {.species = fits ? leader.minion : leader.species,
          .health = std::round(0.35f * leader.health),
          .speed = std::round(1.1f * leader.speed),
          .damage = std::round(0.6f * leader.damage),
          .experience = std::max(1.f, std::round(0.25f * leader.experience))};
}

void call_minions(Run& run, Enemy& leader) {
  // Minions store this handle as their leader, which is how a later call finds out how many
  // follow.
  Handle<Enemy> led_by = run.enemies->alive.handle(leader);
  int led = 0, all = 0;
  run.enemies->alive.each([&](const Enemy& enemy) {
    all += enemy.role == EnemyRole::minion;
    led += enemy.leader == led_by;
  });
  if (led >= MAX_LED || all >= MAX_MINIONS || run.enemies->alive.alive() > MAX_ENEMIES_TO_CALL)
    return;
  // The limit for one leader is tested only before the group comes, so 7 followers can become 11.
  // The total is kept strictly: with 18 minions about, just 2 more come.
  for (int i = std::min(CALLED_AT_ONCE, MAX_MINIONS - all); i > 0; --i) {
    Vec2 way = from_angle(run.rng.range(0, TAU));
    Vec2 at = free_spot(run, leader.body.at + Vec2{30 * way.x, 22 * way.y}, MINION_RADIUS);
    make_enemy(run, minion_for(run, leader.def), at, leader.scale, EnemyRole::minion).leader =
        led_by;
  }
  do_once(leader.body, Clip::charge);
  run.particles->ring(leader.body.at, 8, 50, CALLING, 0.4f);
}

}  // namespace

void use_special(Run& run, Enemy& enemy, Vec2 way) {
  switch (enemy.def.behaviour) {
    case Behaviour::fan:
      return shoot_at(run, enemy, angle(way), enemy.def.fan == 3 ? 0.6f : 0.9f, enemy.def.fan,
                      0.65f);
    case Behaviour::beamer:
      return fire_beam(run, enemy, way);
    case Behaviour::zoner:
      return mark_ground(run, enemy);
    case Behaviour::healer:
      return heal_others(run, enemy);
    case Behaviour::summoner:
      return call_minions(run, enemy);
    // A behaviour without a case of its own falls back to a single shot.
    default:
      return shoot_at(run, enemy, angle(way), 0, 1, 1);
  }
}

void shield_others(Run& run, Enemy& shielder) {
  constexpr float REACH = 160, SHIELD_SECONDS = 7, SHIELD_COOLDOWN = 14;
  constexpr int MAX_SHIELDED = 5;
  int shielded = 0;
  // Up to 16 neighbours are looked at for 5 shields, so that protected ones can be passed over.
  // The count goes up last in the condition, so those don't use up a place.
  for (Enemy* enemy : nearest(run, 16, shielder.body.at, REACH)) {
    if (enemy->shield.left > 0 || enemy->shield.locked > 0 || shielded++ >= MAX_SHIELDED) continue;
    give_shield(*enemy, 0.3 * enemy->health.max(), SHIELD_SECONDS);
    // While this is above 0 the enemy is passed over, even if its shield has already been broken.
    enemy->shield.locked = SHIELD_COOLDOWN;
  }
  do_once(shielder.body, Clip::charge);
  run.particles->ring(shielder.body.at, 8, REACH, SHIELDING, 0.5f);
}

void light_fuse(Run& run, Enemy& bomber) {
  constexpr float FUSE_SECONDS = 1;
  bomber.mind.act = Mind::burns_fuse;
  bomber.mind.act_t = FUSE_SECONDS;
  // The delay equals the bomber's own timer, so the two must change together.
  warn(run, {.area = disc(bomber.body.at, 62),
             .delay = FUSE_SECONDS,
             .harm = {.amount = 1.4f * damage_now(bomber), .type = bomber.attack_type()},
             .colour = FUSE,
             .attacker = run.enemies->alive.handle(bomber)});
}
