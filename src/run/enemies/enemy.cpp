/*
 * Puts enemies together and gives other code the steps to change and move them. `make_enemy`
 * multiplies the definition by the scale, then by the modifiers of the run, and lets the mode
 * adapt the result. Movement goes from `drift` through `shift` to `walk` or `fly`.
 */
#include "run/enemies/enemy.h"

#include "content/modifiers.h"
#include "content/species.h"
#include "run/modes.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "stage/world.h"

namespace {

constexpr float BOSS_HEIGHT = 110;           // pixels
constexpr float MIN_FIRST_SHOT_WAIT = 0.3f;  // seconds
constexpr float KNOCKBACK_LEFT = 0.0015f;    // share of it after a second

// Enlarges small species towards `BOSS_HEIGHT` but never shrinks one: a height of 80 gives 1.375,
// 40 would give 2.75 and is held at 2, and 120 stays at 1.
float boss_size(const Species& species) {
  constexpr float MAX_SIZE = 2;
  float high = 2 * float(species.stance().foot_y);
  return painted_size(species, std::clamp(BOSS_HEIGHT / high, 1.f, MAX_SIZE));
}

// Needs the health to have begun already, because `toughen` multiplies its maximum.
void apply_modifiers(const Run& run, Enemy& enemy) {
  auto factor = [&](double ModifierEffects::*of) { return float(modifier_factor(run, of)); };
  enemy.speed *= factor(enemy.boss ? &ModifierEffects::boss_spd : &ModifierEffects::foe_spd);
  enemy.damage *= factor(&ModifierEffects::foe_dmg);
  toughen(enemy, modifier_factor(run, &ModifierEffects::foe_hp));
}

}  // namespace

Enemy& make_enemy(Run& run, const EnemyDef& def, Vec2 at, const EnemyScale& scale, EnemyRole role,
                  bool boss) {
  const Species& species = *def.species;
  want_pictures(species);  // they may have been dropped since the last one was here
  Enemy& enemy = run.enemies->alive.add();
  enemy.def = def;
  enemy.scale = scale;
  enemy.role = role;
  enemy.boss = boss;
  enemy.flying = boss || species.hovers;
  enemy.body = make_creature(species, boss ? boss_size(species) : 1);
  enemy.body.at = at;
  // Confused enemies stagger by it, so it must not come from `fx_rng`.
  enemy.body.bob = TAU * float(hash_unit(int(at.x), int(at.y), 1));
  enemy.health.begin(std::round(double(def.health) * scale.health));
  enemy.speed = def.speed * scale.speed;
  enemy.damage = def.damage * scale.damage;
  enemy.experience = def.experience;
  enemy.came_at = run.run_time;
  enemy.appear_t = Enemy::APPEARANCE_SECONDS;
  apply_modifiers(run, enemy);
  if (auto adapt = mode_of(run).adapt) adapt(run, enemy);

  // The inner `max` keeps the range valid for short waits: 0.1 gives exactly 0.3, while 2 gives
  // 0.3 to 2.
  enemy.mind.shot_wait =
      run.rng.range(MIN_FIRST_SHOT_WAIT, std::max(MIN_FIRST_SHOT_WAIT, def.shot_wait));
  enemy.mind.skill_wait = run.rng.range(1, 4);
  return enemy;
}

void toughen(Enemy& enemy, double factor) {
  // A factor of 1 changes nothing, so it doesn't heal either.
  if (factor != 1) enemy.health.begin(std::round(enemy.health.max() * factor));
}

void grow(Enemy& enemy, float factor) {
  Creature& body = enemy.body;
  for (float* size : {&body.size, &body.radius, &body.body_height, &body.shadow}) *size *= factor;
}

// Has no guard like that of `make_golden`: a second call would multiply health and experience
// again.
void make_shiny(Enemy& enemy) {
  become(enemy.body, *enemy.def.species, true);
  toughen(enemy, 2);
  enemy.experience *= 5;
}

void make_golden(Enemy& enemy) {
  if (!enemy.golden) enemy.experience *= 2;
  enemy.golden = true;
}

void strike_pose(Enemy& enemy, float angle) {
  face(enemy.body, angle);
  do_once(enemy.body, Clip::attack, 1.3f);
}

void halt(Enemy& enemy) {
  keep_doing(enemy.body, Clip::idle);
}

void give_shield(Enemy& enemy, double amount, float seconds) {
  enemy.shield.left = amount;
  enemy.shield.seconds = seconds;
}

void jump_to(Enemy& enemy, Vec2 to, float crouch_seconds, float flight_seconds) {
  // The clock starts below zero: with a crouch of 0.5 seconds it begins at -0.5 and the flight at
  // 0.
  enemy.mind.jump = {enemy.body.at, to, -crouch_seconds, flight_seconds};
}

void drift(Run& run, Enemy& enemy, Vec2 velocity, float dt) {
  Vec2 by = (velocity + enemy.push + enemy.separation) * dt;
  // The power makes the decay independent of the frame rate: after half a second about 4% is left.
  // `separation` isn't reduced here.
  enemy.push *= std::pow(KNOCKBACK_LEFT, dt);
  shift(run, enemy, by);
}

void shift(Run& run, Enemy& enemy, Vec2 by) {
  auto* move = enemy.flying ? fly : walk;
  // Collides with half of its radius, so bodies may overlap the edges of obstacles a little.
  enemy.body.at = move(run, enemy.body.at, by, enemy.body.radius / 2);
  if (!enemy.flying) enemy.body.at = run.world->push_from_springs(enemy.body.at);
}

void put(Enemy& enemy, Vec2 at) {
  enemy.body.at = at;
}

void lift(Enemy& enemy, float high) {
  enemy.body.lift = high;
}

void send_away(Run& run, Enemy& enemy, float fade) {
  // The body is handed over while the enemy is still in its pool; callers must not use the enemy
  // afterwards.
  run.enemies->fallen.add(enemy.body).fade = fade;
  run.enemies->alive.remove(enemy);
}
