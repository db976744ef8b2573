/*
 * Fires, moves and draws the shots of enemies. `shoot_at` adds a volley to the pool in
 * `run.enemy_shots`, `update_enemy_shots` moves the shots and removes those that end, and
 * `draw_enemy_shots` only reads them. A shot's position is on the ground, where hits and walls are
 * tested; it is drawn `SHOT_HEIGHT` above that.
 */
#include "run/enemies/enemy_shots.h"

#include "run/enemies/enemy.h"
#include "run/player/damage.h"
#include "run/player/draw_player.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "stage/effect_sprites.h"
#include "stage/move_look.h"
#include "stage/particles.h"
#include "stage/pixel_shapes.h"
#include "stage/tiles.h"

namespace {
constexpr float SPEED = 190, RADIUS = 7;  // pixels (a second)
// At `SPEED`, a shot gets 456 pixels far.
constexpr float LIFE_SECONDS = 2.4f;
constexpr float SHADOW_RADIUS = 9;
constexpr Colour MUZZLE{0xff7a9e}, RED{0xff3c50}, INSIDE{0x7a2034}, DARK{0x2a0a18, 0.8f};

// Its disc is red, like all threats, because the player's own shots can have the same shape. Those
// of a volley grow as they part, so that they can be told apart.
float disc_radius(const EnemyShot& shot) {
  constexpr float MIN_SHARE = 0.8f;  // so that red shows around the shot
  const float full =
      std::clamp(0.55f * GROUND_SCALE * float(row_of(look_of(shot.type).shape).w), 13.f, 18.f);
  // Half the distance to its neighbour, so that two discs just touch. Three shots over 1 radian
  // part at 95 pixels a second; if the full radius is 13, they start at 10.4 and reach 13 after
  // about 0.27 seconds.
  return shot.parting > 0 ? std::clamp(shot.parting * shot.age / 2, MIN_SHARE * full, full) : full;
}

void draw_shape(Canvas& canvas, const EnemyShot& shot) {
  const MoveLook look = look_of(shot.type);
  draw_effect(canvas, shot.at - Vec2{0, SHOT_HEIGHT},
              {.shape = look.shape,
               .palette = look.palette,
               .frame = int(12 * shot.age),
               .angle = flying_angle(look.shape, angle(shot.velocity), shot.age)});
}
}  // namespace

float shot_damage(const Enemy& enemy) {
  // Shots grow in step with the other attacks: if the definition says 5 and the enemy now deals
  // 10, shots of 8 deal 16. The lower bound avoids a division by zero.
  return enemy.def.shot_damage * damage_now(enemy) / std::max(0.001f, enemy.def.damage);
}

void shoot_at(Run& run, Enemy& enemy, float angle, float full_angle, int count, float factor) {
  const float parting = count == 1 ? 0 : SPEED * full_angle / float(count - 1);
  for (int i = 0; i < count; ++i) {
    // Spreads the volley evenly around `angle`: three shots over 1 radian go to -0.5, 0 and 0.5. A
    // single one goes straight, as `count - 1` would be 0.
    float aside = count == 1 ? 0 : (float(i) / float(count - 1) - 0.5f) * full_angle;
    run.enemy_shots->flying.add({.at = enemy.body.at,
                                 .velocity = from_angle(angle + aside) * SPEED,
                                 .damage = shot_damage(enemy) * factor,
                                 .type = enemy.attack_type(),
                                 .parting = parting});
  }
  do_once(enemy.body, Clip::shoot);
  run.particles->ring(enemy.body.at - Vec2{0, SHOT_HEIGHT / 2}, 4, 14, MUZZLE, 0.2f);
}

void update_enemy_shots(Run& run, float dt) {
  const Creature& player = run.player->body;
  run.enemy_shots->flying.each([&](EnemyShot& shot) {
    Vec2 before = shot.at;
    shot.age += dt;
    shot.at += shot.velocity * dt;
    bool hits = distance(shot.at, player.at) < RADIUS + player.radius;
    // Looks for walls along the whole step, so a long frame can't carry a shot through a thin one.
    // If it meets the player and a wall in the same step, the player is hit.
    if (!hits && shot.age < LIFE_SECONDS && !wall_between(run, before, shot.at)) return;
    run.enemy_shots->flying.remove(shot);
    if (hits) hurt_player(run, {.amount = shot.damage, .type = shot.type});
  });
}

// Layer by layer, so that those of a volley share one outline instead of covering one another.
void draw_enemy_shots(Canvas& canvas, const Run& run) {
  auto draw_all = [&](auto draw) {
    run.enemy_shots->flying.each([&](const EnemyShot& shot) {
      canvas.push();
      canvas.set_fade(opacity_near_player(run, shot.at - Vec2{0, SHOT_HEIGHT}, 0.45f));
      draw(shot);
      canvas.pop();
    });
  };
  auto draw_discs = [&](float wider, Colour colour) {
    draw_all([&](const EnemyShot& shot) {
      draw_pixel_disc(canvas, shot.at - Vec2{0, SHOT_HEIGHT}, disc_radius(shot) + wider, colour);
    });
  };
  draw_all([&](const EnemyShot& shot) { draw_shadow(canvas, shot.at, SHADOW_RADIUS); });
  // Each disc covers the middle of the one before, which leaves a dark outline and a red ring,
  // both `GROUND_SCALE` wide.
  draw_discs(GROUND_SCALE, DARK);
  draw_discs(0, RED);
  draw_discs(-GROUND_SCALE, INSIDE);
  draw_all([&](const EnemyShot& shot) { draw_shape(canvas, shot); });
}
