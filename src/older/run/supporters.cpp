/*
 * Gives enemies effects on those around them: healing, calling minions and shielding. Each effect
 * measures strength from the maximum health or definition of the enemies involved, then plays the
 * charge clip and a ring of particles. Healing and summoning are chosen by behaviour through
 * support(), while shielding has its own entry and checks no behaviour, so its caller decides who
 * shields.
 */
#include "older/run/supporters.h"

#include "content/species.h"
#include "kit/colours.h"
#include "older/run/scene.h"
#include "older/run/spawner.h"
#include "run/combat/targets.h"
#include "run/enemies/enemy.h"
#include "run/enemies/spawner.h"
#include "run/player/stats.h"
#include "stage/particles.h"

namespace older {

namespace {

// Their healing scales with the player's strength.
void heal_others(Scene& scene, Enemy& healer) {
  constexpr float REACH = 150;
  const double grown =
      std::max(1.0, double(attack_power(scene.run) / base_attack_power(scene.run)));
  // With the player at 4 times the base attack, 4^0.35 is about 1.62, so each enemy in reach
  // regains about 11% of its own maximum. The cap of 2.5 holds this at 17.5%, reached at nearly 14
  // times the base.
  const double share = 0.07 * std::min(2.5, std::pow(grown, 0.35));
  scene.run.enemies->alive.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, healer.body.at) <= REACH)
      enemy.health.heal(enemy.health.max() * share);
  });
  do_once(healer.body, Clip::charge);
  scene.run.particles->ring(healer.body.at, 8, REACH, GREEN, 0.5f);
}

// Derived from the leader's definition, so a leader with 100 health and 60 speed gets minions with
// 35 and 66. Experience is kept at 1 or more, as a quarter of 1 would round to 0.
EnemyDef minion_definition(const EnemyDef& leader) {
  return {.species = leader.minion,
          .health = std::round(0.35f * leader.health),
          .speed = std::round(1.1f * leader.speed),
          .damage = std::round(0.6f * leader.damage),
          .experience = std::max(1.f, std::round(0.25f * leader.experience))};
}

void call_minions(Scene& scene, Enemy& leader) {
  constexpr int MAX_MINIONS = 4, MINIONS_AT_ONCE = 2, CROWD_SIZE = ENEMY_CAP + 15;
  Pool<Enemy>& all = scene.run.enemies->alive;
  const Handle<Enemy> led_by = all.handle(leader);
  int led = 0;
  // Minions are counted afresh through their leader's handle, so dead ones free their places
  // without any bookkeeping.
  all.each([&](const Enemy& enemy) { led += enemy.leader == led_by; });
  if (led >= MAX_MINIONS || all.alive() > CROWD_SIZE) return;
  for (int i = 0; i < MINIONS_AT_ONCE; ++i) {
    const Vec2 way = from_angle(scene.run.rng.range(0, TAU));
    place_enemy(scene, minion_definition(leader.def), leader.body.at + Vec2{30 * way.x, 22 * way.y},
                leader.scale)
        .leader = led_by;
  }
  do_once(leader.body, Clip::charge);
  scene.run.particles->ring(leader.body.at, 8, 50, VIOLET, 0.4f);
}

}  // namespace

bool support(Scene& scene, Enemy& enemy) {
  if (enemy.def.behaviour == Behaviour::healer)
    heal_others(scene, enemy);
  else if (enemy.def.behaviour == Behaviour::summoner)
    call_minions(scene, enemy);
  else
    return false;
  // Also true if a summoner had no room for more minions: it tells what the enemy is, not that
  // something happened.
  return true;
}

void shield_others(Scene& scene, Enemy& shielder) {
  constexpr float REACH = 160, SHIELD_SECONDS = 8;
  constexpr int MAX_SHIELDED = 6;
  // The larger value wins, so a stronger shield isn't cut down: at 200 maximum health the new
  // shield is 70, but one with 90 left stays at 90.
  for (Enemy* enemy : nearest(scene.run, MAX_SHIELDED, shielder.body.at, REACH))
    give_shield(*enemy, std::max(enemy->shield.left, 0.35 * enemy->health.max()), SHIELD_SECONDS);
  do_once(shielder.body, Clip::charge);
  scene.run.particles->ring(shielder.body.at, 8, REACH, Colour(0x7fc8ff), 0.5f);
}

}  // namespace older
