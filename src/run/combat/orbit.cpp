/*
 * Lets orbs circle the player and strike what they touch. The orbs of all moves share one pool and
 * are told apart by their move. Each update of a move first corrects the number of its orbs, then
 * turns, places and lets them strike, and stamps them with the run's time. That stamp is how orbs
 * whose move is no longer updated are found and removed.
 */
#include "run/combat/orbit.h"

#include "run/combat/reach.h"
#include "run/combat/shots.h"
#include "run/combat/strike.h"
#include "run/countdown.h"
#include "run/moves/evolved_look.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/world/grass.h"
#include "stage/effect_sprites.h"
#include "stage/particles.h"

namespace {

constexpr float VERTICAL_FACTOR = 0.7f;    // the circle, seen at a slant
constexpr float GRASS_RADIUS = 20;         // pixels
constexpr float MIN_HIT_INTERVAL = 0.12f;  // seconds
constexpr float POSE_SECONDS = 1.6f;

int count_of(const Run& run, const PlayerMove& move) {
  int count = 0;
  run.orbit->satellites.each([&](const Satellite& one) { count += one.move == &move; });
  return count;
}

// Adjusts the number of orbs, evenly spaced from the first one.
void arrange(Run& run, PlayerMove& move, int wanted) {
  // Used only if the move has no orb yet; otherwise the first orb keeps its angle, so that the
  // circle doesn't jump when the number changes.
  float first = float(run.run_time) * move.numbers[Num::speed];
  bool found = false;
  int there = 0;
  run.orbit->satellites.each([&](Satellite& one) {
    if (one.move != &move) return;
    if (!found) first = one.angle;
    found = true;
    if (++there > wanted) run.orbit->satellites.remove(one);
  });
  for (; there < wanted; ++there) run.orbit->satellites.add({.move = &move});
  int i = 0;
  run.orbit->satellites.each([&](Satellite& one) {
    // Three orbs stand a third of a turn apart, new and old alike.
    if (one.move == &move) one.angle = first + TAU * float(i++) / float(wanted);
  });
}

void strike_touched(Run& run, Satellite& satellite, float dt) {
  satellite.cooldowns.step(dt);
  PlayerMove& move = *satellite.move;
  // However short a move's cooldown becomes, the same orb can't strike an enemy more often than
  // this.
  float interval = std::max(MIN_HIT_INTERVAL, move.numbers[Num::cd]);
  each_reached(run, disc(satellite.at, satellite.size), move, 1, [&](Enemy& enemy) {
    // Each orb has its own list of waiting times by enemy handle, so two orbs can strike the same
    // enemy in one frame. The way leads from the player, not from the orb.
    if (satellite.cooldowns.add(run.enemies->alive.handle(enemy), interval))
      strike(run, enemy, move, 1, enemy.body.at - run.player->body.at);
  });
}

}  // namespace

void update_orbit(Run& run, PlayerMove& move, float dt) {
  int wanted = std::max(1, int(move.numbers[Num::count]));
  if (count_of(run, move) != wanted) arrange(run, move, wanted);

  float radius = number(run, move, Num::radius), pulse = move.numbers[Num::pulse];
  int i = 0;
  run.orbit->satellites.each([&](Satellite& one) {
    if (one.move != &move) return;
    one.age += dt;
    one.moved_at = run.run_time;
    one.angle += move.numbers[Num::speed] * dt;
    // Each orb is 2.1 radians ahead of the one before it, so they swing in and out by turns. A
    // radius of 50 with a pulse of 0.2 moves between 40 and 60.
    one.radius = radius * (1 + pulse * std::sin(float(run.run_time) * 1.8f + 2.1f * float(i++)));
    one.size = number(run, move, Num::size);
    one.at = run.player->body.at +
             Vec2{std::cos(one.angle), VERTICAL_FACTOR * std::sin(one.angle)} * one.radius;
    cut_grass(run, one.at, GRASS_RADIUS);
    if (timer_fires(one.trail_wait, TRAIL_INTERVAL, dt))
      trail_evolved(run, move, one.at, from_angle(one.angle + PI / 2));
    strike_touched(run, one, dt);
  });
  // Orbs have no casts, so the creature plays its attack animation now and then.
  if (std::fmod(run.run_time, double(POSE_SECONDS)) < double(dt))
    do_attack(run.player->body, Clip::shoot, POSE_SECONDS, run.player->aim);
}

void end_idle_orbits(Run& run) {
  run.orbit->satellites.each([&](Satellite& one) {
    // An exact comparison, so this must come after the updates of all orbiting moves and before
    // the run's time advances; otherwise live orbs would go too.
    if (one.moved_at != run.run_time) run.orbit->satellites.remove(one);
  });
}

void end_orbits(Run& run) {
  run.orbit->satellites.clear();
}

void draw_orbit(Canvas& canvas, const Run& run) {
  run.orbit->satellites.each([&](const Satellite& one) {
    MoveLook look = look_of(run, *one.move);
    // Drawn above the point that strikes. The scale is 1 up to a size just below 8, 1.5 at 8 and
    // 2.25 at 12.
    draw_effect(canvas, one.at - Vec2{0, SHOT_HEIGHT},
                {.shape = look.shape,
                 .palette = look.palette,
                 .frame = int(12 * one.age),
                 .angle = flying_angle(look.shape, one.angle + PI / 2, one.age),
                 .scale = (one.size >= 8 ? 1.5f : 1) * std::max(1.f, one.size / 8)});
  });
}
