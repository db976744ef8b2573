/*
 * Moves a charmed or confused enemy for one frame and lets it strike. `attack_neighbours` looks
 * for the nearest target anew each time, so no pointer to another enemy is kept between frames.
 * What lasts is in the enemy itself: the phase of its sway and `strike_wait`, which this code sets
 * and checks but doesn't count down.
 */
#include "run/enemies/maddened.h"

#include "run/combat/enemy_damage.h"
#include "run/enemies/enemy.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/terrain.h"

namespace {

constexpr float STRIKE_INTERVAL = 0.6f;                   // seconds
constexpr float STRIKE_REACH = 6, WAITING_DISTANCE = 90;  // pixels

struct Madness {
  Status status;
  float sight;          // pixels
  float speed, damage;  // factors
};
constexpr Madness CHARMED{Status::charm, 420, 1.1f, 2}, CONFUSED{Status::conf, 380, 0.9f, 1.8f};

Enemy* neighbour(Run& run, const Enemy& enemy, const Madness& madness) {
  Enemy* best = nullptr;
  // Compares squared distances. Starting from the sight also rules out those too far away; the
  // result is null if nobody is near enough.
  float least = madness.sight * madness.sight;
  run.enemies->alive.each([&](Enemy& other) {
    if (&other == &enemy) return;
    // Charmed ones spare each other, while confused ones attack anyone.
    if (madness.status == Status::charm && other.ailments.has(Status::charm)) return;
    float far = distance2(other.body.at, enemy.body.at);
    if (far >= least) return;
    best = &other;
    least = far;
  });
  return best;
}

// Without a target, charmed enemies wait beside the player, and confused ones stagger.
Vec2 walking_way(const Run& run, Enemy& enemy, const Enemy* target, const Madness& madness,
                 float dt) {
  enemy.mind.sway += dt;
  bool confused = madness.status == Status::conf;
  if (target) {
    float way = angle(target->body.at - enemy.body.at);
    // Confused ones weave by up to 0.5 radians to either side, about once in 1.3 seconds.
    return from_angle(way + (confused ? 0.5f * std::sin(5 * enemy.mind.sway) : 0));
  }
  // Walks in circles of almost 5 seconds. `bob` differs by the place of spawning, so a group
  // doesn't turn in unison.
  if (confused) return from_angle(enemy.body.bob + 1.3f * enemy.mind.sway);
  Vec2 to_player = run.player->body.at - enemy.body.at;
  return length(to_player) < WAITING_DISTANCE ? Vec2{} : direction(to_player);
}

void strike_neighbour(Run& run, Enemy& enemy, Enemy& target, const Madness& madness) {
  enemy.ailments.strike_wait = STRIKE_INTERVAL;
  Vec2 way = target.body.at - enemy.body.at;
  strike_pose(enemy, angle(way));
  if (madness.status == Status::conf) wake_up(run, target);
  // The share of the target's health keeps strikes useful against tough ones: a confused enemy
  // with a damage of 5 takes 9 + 6 = 15 from a target with 200. Bosses lose a smaller share.
  double damage = double(madness.damage * damage_now(enemy)) +
                  target.health.max() * (target.boss ? 0.012 : 0.03);
  hurt_enemy(run, target,
             {.amount = damage, .colour = row_of(madness.status).colour, .way = way, .push = 140});
}

}  // namespace

void attack_neighbours(Run& run, Enemy& enemy, float speed, float dt) {
  // Charm wins if it has both. Callers must make sure that it has one of them, since all others
  // count as confused.
  const Madness& madness = enemy.ailments.has(Status::charm) ? CHARMED : CONFUSED;
  Enemy* target = neighbour(run, enemy, madness);
  Vec2 way = walking_way(run, enemy, target, madness, dt);
  drift(run, enemy, way * speed * madness.speed, dt);
  // A zero way means standing still and has no angle, so it keeps facing as before.
  if (way != Vec2{}) face(enemy.body, angle(way));
  keep_doing(enemy.body, way == Vec2{} ? Clip::idle : Clip::walk, 1.2f);
  if (!target || enemy.ailments.strike_wait > 0) return;
  float touching = enemy.body.radius + target->body.radius + STRIKE_REACH;
  if (distance(enemy.body.at, target->body.at) <= touching)
    strike_neighbour(run, enemy, *target, madness);
}
