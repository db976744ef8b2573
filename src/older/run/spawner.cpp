/*
 * Brings enemies into the run: a steady stream, surges from one side, bosses at fixed times, and
 * the few that greet the player. Ordinary ones are drawn from the roster, placed on free ground
 * and scaled by the run's time, then adjusted for crowds, shinies and the golden hour. Timers, the
 * owed part of the stream and the number of bosses so far are kept in the run's spawner. Each
 * update also moves stragglers ahead of the player and asks for pictures in advance.
 */
#include "older/run/spawner.h"

#include "content/species.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "older/run/body.h"
#include "older/run/encounters.h"
#include "older/run/scene.h"
#include "run/camera.h"
#include "run/countdown.h"
#include "run/enemies/encounters.h"
#include "run/enemies/roster.h"
#include "run/enemies/spawner.h"
#include "run/notices.h"
#include "run/player/player.h"

namespace older {

namespace {

constexpr float DAMAGE_FACTOR = 2.4f, XP_FACTOR = 5.6f;  // of ordinary ones
constexpr int CROWD_SIZE = 54;                           // from here on newcomers are tougher
constexpr float SHINY_CHANCE = 1.0f / 4096;
constexpr float FREE_RADIUS = 14;  // pixels that a newcomer needs

// Bosses arrive without asking for room, so the number can exceed the cap; the result still
// doesn't fall below zero.
int room(const Scene& scene) {
  return std::max(0, ENEMY_CAP - scene.run.enemies->alive.alive());
}

// Newer ones come more often.
const EnemyDef& draw_definition(Scene& scene) {
  constexpr double FRESH_SECONDS = 260;
  constexpr int FRESH_WEIGHT = 10, OLD_WEIGHT = 3;
  const Roster& roster = *scene.run.roster;
  Random& chance = scene.run.rng;
  // A horde replaces the tiers altogether, whatever the time.
  if (!roster.horde.empty()) return chance.pick(roster.horde);
  const double now = scene.run.run_time;
  auto weight = [&](size_t tier) {
    const double since = now - TIERS[tier].from;
    return since < 0 ? 0 : since > FRESH_SECONDS ? OLD_WEIGHT : FRESH_WEIGHT;
  };
  int all = 0;
  for (size_t i = 0; i < TIERS.size(); ++i) all += weight(i) * int(roster.tiers[i].cast.size());
  // Each definition occupies as many lots as its tier weighs. With four old ones at 3 and two
  // fresh ones at 10 there are 32 lots; the first 12 go to the old ones. Tiers that haven't begun
  // weigh 0 and can't be hit.
  int lot = chance.below(all);
  for (size_t i = 0; i < TIERS.size(); ++i)
    for (const EnemyDef& def : roster.tiers[i].cast)
      if ((lot -= weight(i)) < 0) return def;
  return roster.tiers[0].cast.front();
}

// Health grows by two factors, the second of which stops at 5 after 357 seconds; speed stops at
// 1.35 after 490, while damage grows on. At 420 seconds: health about 27.1, damage 2, speed 1.3.
EnemyScale scale_at(double t) {
  return {.health = (1 + t / 95) * (3.3 + std::min(1.7, t / 210)),
          .damage = float(1 + t / 420),
          .speed = 1 + std::min(0.35f, float(t) / 1400)};
}

bool make_shiny_by_chance(Scene& scene, Enemy& enemy) {
  // The chance is drawn only for species that have a shiny form, so others don't advance the
  // generator.
  if (!enemy.def.species->has_shiny || !scene.run.rng.chance(SHINY_CHANCE)) return false;
  make_shiny(enemy);
  measure(enemy.body);
  return true;
}

void bring_one(Scene& scene, Vec2 at) {
  Run& run = scene.run;
  const EnemyDef def = draw_definition(scene);
  Enemy& enemy = place_enemy(scene, def, free_spot(scene, at, FREE_RADIUS), scale_at(run.run_time));
  enemy.damage *= DAMAGE_FACTOR;  // but not of the minions that it may call
  enemy.experience = std::round(XP_FACTOR * enemy.experience);
  // The newcomer is already counted, so the 54th is the first to be tougher. Its damage is then
  // 2.4 * 1.25 = 3 times the scaled one.
  if (run.enemies->alive.alive() >= CROWD_SIZE) {
    toughen(enemy, 1.6);
    enemy.damage *= 1.25f;
    enemy.experience = std::round(1.6f * enemy.experience);
  }
  if (make_shiny_by_chance(scene, enemy)) {
    play(Sfx::shiny);
    say(run, fill(t("¡Un %s shiny anda cerca!"), def.species->name), 3.4f);
  }
  if (is_golden_hour(run)) make_golden(enemy);
}

// Bosses skip the factors of ordinary enemies and have their own growth: at 600 seconds, twice the
// health and damage.
void bring_boss(Scene& scene, const EnemyDef& def) {
  Run& run = scene.run;
  const float grown = 1 + float(run.run_time) / 600;
  Enemy& boss = place_enemy(scene, def, ring_point(run, run.rng.range(0, TAU)),
                            {.health = double(grown), .damage = grown}, true);
  const bool shiny = make_shiny_by_chance(scene, boss);
  play(Sfx::boss);
  shake(run, 14);
  say(run, fill(t("¡%s%s irrumpe en el mapa!"), def.species->name, shiny ? t(" shiny") : ""), 3.2f);
}

void surge(Scene& scene) {
  constexpr float HALF_ANGLE = 0.55f;
  Run& run = scene.run;
  run.spawner->surge_t = run.rng.range(38, 56);
  const float side = run.rng.range(0, TAU);
  // Grows with time: 4 at the start, 11 after ten minutes. What doesn't fit under the cap is
  // dropped, not postponed.
  const int wished = int(std::lround(float(14 + int(run.run_time / 22)) * 0.28f));
  for (int i = std::min(room(scene), wished); i > 0; --i)
    spawn_one(scene, side + run.rng.range(-HALF_ANGLE, HALF_ANGLE));
  play(Sfx::surge);
  say(run, t("¡Marea de Vorlan!"), 2.2f);
}

void stream(Scene& scene, bool boss, float dt) {
  // Nothing is owed while the map is full, so room that opens up isn't filled by a sudden burst.
  if (room(scene) == 0) return;
  const float seconds = float(scene.run.run_time);
  // Newcomers per second: at 60 seconds (1.6 + 1.68 + 0.5) * 0.17, about 0.64. Fractions add up in
  // `owed` over the frames until a whole one is due.
  const float rate = (1.6f + 0.028f * seconds + 0.5f * std::pow(seconds / 60, 1.6f)) * 0.17f;
  float& owed = scene.run.spawner->owed;
  for (owed += rate * dt * (boss ? 0.25f : 1); owed >= 1; --owed)
    if (room(scene) > 0) spawn_one(scene);
}

// Moves those who were left behind ahead of the player, who could otherwise outrun them all. While
// no more can come, this includes all that trail behind.
void catch_up(Scene& scene) {
  // As factors on the distance at which newcomers appear.
  constexpr float MAX_DISTANCE = 2, MAX_CROWD_DISTANCE = 1.2f;
  constexpr float HALF_ANGLE = 0.9f;
  Run& run = scene.run;
  const Player& p = *run.player;
  // Half the diagonal of what is in sight. For 1280 by 720 that is about 734, so enemies are moved
  // from 1469 on, or from 881 in a crowd. Bosses keep the longer distance even then.
  const float ring = length(in_sight(run).size()) / 2;
  const bool crowded = room(scene) == 0;
  run.enemies->alive.each([&](Enemy& enemy) {
    const float most = ring * (crowded && !enemy.boss ? MAX_CROWD_DISTANCE : MAX_DISTANCE);
    // Thieves are never brought back, so they can get away.
    if (enemy.def.behaviour == Behaviour::thief || distance(enemy.body.at, p.body.at) < most)
      return;
    const float ahead = p.heading + run.rng.range(-HALF_ANGLE, HALF_ANGLE);
    const Vec2 at = free_spot(scene, ring_point(run, ahead), FREE_RADIUS);
    // The search for free ground may end in sight, where the enemy would visibly pop up. It then
    // stays where it is and is tried again in the next frame.
    if (!in_sight(run).has(at)) enemy.body.at = at;
  });
}

// Both loops stop at the first entry that is too late, so the tables must be in order of time.
void want_pictures_until(Scene& scene, double until) {
  const Roster& roster = *scene.run.roster;
  for (size_t i = 0; i < TIERS.size() && TIERS[i].from <= until; ++i)
    for (const EnemyDef& def : roster.tiers[i].cast) preload(scene.run, *def.species);
  for (size_t i = 0; i < BOSS_SLOTS.size() && BOSS_SLOTS[i].time <= until; ++i)
    preload(scene.run, *roster.bosses[i].species);
}

}  // namespace

Enemy& place_enemy(Scene& scene, const EnemyDef& def, Vec2 at, const EnemyScale& scale, bool boss) {
  constexpr float BOSS_HEIGHT = 110;  // pixels
  const EnemyRole role = boss ? EnemyRole::common_boss : EnemyRole::wild;
  Enemy& enemy = make_enemy(scene.run, def, at, scale, role, boss);
  const float high = 2 * float(def.species->stance().foot_y);
  // Bosses are enlarged in steps of a half: a species 70 high gives round(220 / 70) = 3 halves, a
  // scale of 1.5. The clamp keeps it between 1 and 2.
  const float halves = std::round(2 * BOSS_HEIGHT / high);
  Creature body = body_of(*def.species, boss ? std::clamp(halves / 2, 1.f, 2.f) : 1);
  body.at = at;
  // The new body replaces the one from make_enemy(), so its bob has to be carried over first.
  body.bob = enemy.body.bob;
  enemy.body = body;
  return enemy;
}

void spawn_one(Scene& scene, float angle) {
  // NaN stands for no particular direction.
  if (std::isnan(angle)) angle = scene.run.rng.range(0, TAU);
  bring_one(scene, ring_point(scene.run, angle));
}

// Placed around the player directly instead of on the ring, and without regard to the cap, as the
// run has only just begun.
void greet(Scene& scene) {
  Random& chance = scene.run.rng;
  for (int i = 0; i < 3; ++i) {
    const Vec2 way = from_angle(chance.range(0, TAU));
    bring_one(scene, scene.run.player->body.at + way * chance.range(380, 520));
  }
}

void update_spawner(Scene& scene, float dt) {
  constexpr float PICTURES_INTERVAL = 10, PICTURES_AHEAD = 60;  // seconds
  Run& run = scene.run;
  Spawner& s = *run.spawner;
  // At most one boss a frame; the counter is also the index of the next slot, so none is brought
  // twice.
  if (s.bosses < BOSS_SLOT_COUNT && run.run_time >= BOSS_SLOTS[size_t(s.bosses)].time)
    bring_boss(scene, run.roster->bosses[size_t(s.bosses++)]);
  // Asked after the arrival above, so a new boss already slows the stream in this frame. While one
  // lives, the countdown to the next surge stands still, because the condition below isn't
  // evaluated further.
  const bool boss = boss_alive(run);
  stream(scene, boss, dt);
  if (!boss && (s.surge_t -= dt) <= 0) surge(scene);
  update_encounters(scene, boss, dt);
  catch_up(scene);
  // Looking 60 seconds ahead every 10 leaves at least about 50 seconds to load what comes later in
  // the run.
  if (timer_fires(s.pictures_t, PICTURES_INTERVAL, dt))
    want_pictures_until(scene, run.run_time + PICTURES_AHEAD);
}

}  // namespace older
