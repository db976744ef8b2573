/*
 * Advances the announced areas and the projectiles of enemies, and passes their hits to
 * `hurt_player`. A warning strikes once when its delay is over; a shot flies straight until it
 * touches the player or its lifetime ends. Both are removed from their pools while these are being
 * walked through.
 */
#include "older/run/dangers.h"

#include "older/run/player.h"
#include "older/run/scene.h"
#include "run/camera.h"
#include "run/combat/warning.h"
#include "run/enemies/enemy_shots.h"
#include "run/player/player.h"
#include "stage/particles.h"

namespace older {

namespace {

void strike_place(Scene& scene, const Warning& w) {
  constexpr float HITBOX_FACTOR = 0.6f, MIN_SHAKING_REACH = 60;
  Run& run = scene.run;
  const Area& area = w.area;
  if (area.shape == Area::strip) {
    run.particles->beam(area.at, area.angle, area.reach, area.width, w.colour, 0.3f);
  } else {
    run.particles->ring(area.at, 4, area.reach, w.colour, 0.35f);
    if (area.reach > MIN_SHAKING_REACH) shake(run, 4);
  }
  const Creature& body = run.player->body;
  // An earlier warning of the same update may have ended the run; the effect is still shown, but
  // no harm follows. Only 60% of the body's radius counts, so grazing the edge is forgiven.
  if (has_ended(run) || !area.has(body.at, HITBOX_FACTOR * body.radius)) return;
  Harm harm = w.harm;
  // Set on a copy: areas hurt even a player who is protected at the moment.
  harm.ignores_invulnerability = true;
  hurt_player(scene, harm);
  if (w.slow_seconds > 0) hold_player(run, Hold::slow, w.slow_seconds);
}

}  // namespace

void update_warnings(Scene& scene, float dt) {
  // Runs before the strikes, so a slowdown that begins now isn't shortened by this step.
  for (float& left : scene.run.player->holds) left = std::max(0.f, left - dt);
  Pool<Warning>& all = scene.run.warnings->all;
  all.each([&](Warning& w) {
    w.age += dt;
    if (w.age < w.delay) return;
    strike_place(scene, w);
    all.remove(w);
  });
}

void update_enemy_shots(Scene& scene, float dt) {
  constexpr float LIFETIME = 2.4f, RADIUS = 7;  // seconds; pixels
  const Creature& player = scene.run.player->body;
  Pool<EnemyShot>& flying = scene.run.enemy_shots->flying;
  flying.each([&](EnemyShot& shot) {
    shot.age += dt;
    shot.at += shot.velocity * dt;
    const bool hits = distance(shot.at, player.at) < RADIUS + player.radius;
    // A hit counts even in the step in which the lifetime ends.
    if (!hits && shot.age < LIFETIME) return;
    flying.remove(shot);
    if (hits) hurt_player(scene, {.amount = shot.damage, .type = shot.type});
  });
}

}  // namespace older
