/*
 * Moves the player's shots and orbs and lets them strike enemies. Shots live in a pool that
 * launch() fills; each update ages, steers and moves them, then tests the path of that frame and
 * removes those that are spent. Orbs aren't launched: update_orbit() lays out the ring anew when
 * its move or number changes, and otherwise turns the existing one. Both carry the blow of their
 * move to strike().
 */
#include "older/run/shots.h"

#include "older/run/hits.h"
#include "older/run/scene.h"
#include "run/combat/orbit.h"
#include "run/combat/targets.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "stage/particles.h"

namespace older {

namespace {

constexpr float MAX_PLAYER_DISTANCE = 2000;  // pixels

// Exponential easing, so the result doesn't depend on the frame rate: for the same wish, two steps
// of dt / 2 equal one of dt. With a sharpness of 7 and 1/60 second, about 11% of the difference is
// covered.
void ease(Vec2& velocity, Vec2 wished, float sharpness, float dt) {
  velocity = mix(velocity, wished, 1 - std::exp(-sharpness * dt));
}

void steer(Scene& scene, Shot& shot, float dt) {
  constexpr float HOMING_REACH = 340, RETURN_SHARPNESS = 7;
  if (shot.return_after > 0 && !shot.returning && shot.age >= shot.return_after) {
    shot.returning = true;
    shot.struck.clear();  // on its way back it hits them again
  }
  // Aims at where the player is now, so a returning shot follows it as it moves.
  if (shot.returning)
    ease(shot.velocity, direction(scene.run.player->body.at - shot.at) * shot.return_speed,
         RETURN_SHARPNESS, dt);
  if (shot.homing <= 0) return;
  // The wish has the shot's present speed, but blending two directions can make it slower in a
  // sharp turn.
  if (const Enemy* enemy = nearest(scene.run, shot.at, HOMING_REACH))
    ease(shot.velocity, direction(enemy->body.body() - shot.at) * length(shot.velocity),
         shot.homing, dt);
}

bool is_spent(const Scene& scene, const Shot& shot) {
  const Creature& player = scene.run.player->body;
  const float far = distance(shot.at, player.at);
  // A returning shot also ends when it is caught, within 8 pixels of the player's edge.
  return shot.age >= shot.life || far > MAX_PLAYER_DISTANCE ||
         (shot.returning && far <= player.radius + 8);
}

// False: it has hit as many as it can.
bool hit_enemies(Scene& scene, Shot& shot) {
  Pool<Enemy>& all = scene.run.enemies->alive;
  bool goes_on = true;
  all.each([&](Enemy& enemy) {
    // Measured to the whole path of this frame, as a fast shot could otherwise jump over an enemy:
    // at 900 pixels a second it moves 15 in 1/60 second.
    const float far = distance_to_segment(enemy.body.at, shot.before, shot.at);
    if (!goes_on || far > enemy.body.radius + shot.radius) return;
    // An enemy that was already struck costs no pierce, so a shot can pass through it for several
    // frames.
    if (!shot.struck.add(all.handle(enemy))) return;
    strike(scene, enemy, shot.blow, shot.velocity);
    // The old value counts: a pierce of 2 allows three hits, and 0 ends the shot at its first. The
    // loop can't be left early, so the flag makes it skip the rest.
    goes_on = shot.pierce-- > 0;
  });
  return goes_on;
}

// ---- Orbs

void circle(Scene& scene, Satellite& orb, const Blow& blow, float dt) {
  constexpr float ORBIT_SLANT = 0.7f, MIN_COOLDOWN = 0.12f;  // height of its width; seconds
  const MoveNumbers& n = orb.move->numbers;
  const Vec2 middle = scene.run.player->body.at;
  orb.size = n[Num::size] > 0 ? n[Num::size] : 8;
  orb.angle += n[Num::speed] * dt;
  const Vec2 way = from_angle(orb.angle) * n[Num::radius];
  orb.at = middle + Vec2{way.x, ORBIT_SLANT * way.y};
  // Cooldowns run down before the test. Each orb has its own, so one that has just struck doesn't
  // hold back the next.
  orb.cooldowns.step(dt);
  Pool<Enemy>& all = scene.run.enemies->alive;
  all.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, orb.at) > enemy.body.radius + orb.size) return;
    if (orb.cooldowns.add(all.handle(enemy), std::max(MIN_COOLDOWN, n[Num::cd])))
      strike(scene, enemy, blow, enemy.body.at - middle);
  });
}

// As many as the move has by now, evenly around the player.
void lay_out_orbs(Scene& scene, PlayerMove& move, int count) {
  Pool<Satellite>& orbs = scene.run.orbit->satellites;
  // Takes over the angle of the first orb, so the ring doesn't jump when one is added. Without
  // any, the angle follows from the run's time.
  const float first = orbs.alive() > 0 && orbs[0]
                          ? orbs[0]->angle
                          : float(scene.run.run_time) * move.numbers[Num::speed];
  orbs.clear();
  orbs.sweep();
  for (int i = 0; i < count; ++i) {
    Satellite& orb = orbs.add();
    orb.move = &move;
    orb.angle = first + TAU * float(i) / float(count);
    orb.at = scene.run.player->body.at;
  }
}

}  // namespace

Shot& launch(Scene& scene, PlayerMove& move, Vec2 from, Vec2 velocity, float life, int pierce) {
  Shot& shot = scene.run.shots->flying.add();
  shot.blow = blow_of(scene, move);
  shot.at = shot.before = from;
  shot.velocity = velocity;
  shot.life = life;
  shot.pierce = pierce;
  // A move without a size leaves the shot its default radius.
  if (float size = move.numbers[Num::size]; size > 0) shot.radius = size;
  shot.homing = move.numbers[Num::homing];
  return shot;
}

void update_shots(Scene& scene, float dt) {
  Pool<Shot>& flying = scene.run.shots->flying;
  flying.each([&](Shot& shot) {
    shot.age += dt;
    steer(scene, shot, dt);
    // Must be kept before the move, because hit_enemies() tests the path between the two points.
    shot.before = shot.at;
    shot.at += shot.velocity * dt;
    if (is_spent(scene, shot) || !hit_enemies(scene, shot)) flying.remove(shot);
  });
}

void update_orbit(Scene& scene, PlayerMove& move, float dt) {
  constexpr float POSE_INTERVAL = 1.6f;  // seconds between two movements of the player
  Player& p = *scene.run.player;
  // At least one, so that orbs[0] below exists whenever the number of orbs is right; a wrong
  // number already decides the condition before it is read.
  const int count = std::max(1, int(move.numbers[Num::count]));
  const Pool<Satellite>& orbs = scene.run.orbit->satellites;
  if (orbs.alive() != count || orbs[0]->move != &move) lay_out_orbs(scene, move, count);
  const Blow blow = blow_of(scene, move);
  scene.run.orbit->satellites.each([&](Satellite& orb) { circle(scene, orb, blow, dt); });
  if (timer_fires(scene.pose_t, POSE_INTERVAL, dt))
    do_attack(p.body, Clip::shoot, POSE_INTERVAL, p.aim);
}

}  // namespace older
