/*
 * Carries shots from launch to their end. A launch fixes the blow with the bonuses of that moment
 * and returns the shot, so that the caller can add homing, bounces or a return. Each frame then
 * ages, steers and moves a shot before testing enemies against the segment from `before` to `at`;
 * that order matters, because the segment must be the path just flown. A shot may end by age,
 * catch, wall, distance or hit, and may then split into a ring in the same pool.
 */
#include "run/combat/shots.h"

#include "kit/sounds.h"
#include "run/combat/targets.h"
#include "run/combat/zones.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/events/secrets.h"
#include "run/moves/evolved_look.h"
#include "run/player/draw_player.h"
#include "run/player/player.h"
#include "run/player/purse.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "run/world/grass.h"
#include "run/world/terrain.h"
#include "stage/effect_sprites.h"
#include "stage/particles.h"
#include "stage/pixel_shapes.h"
#include "stage/tiles.h"

namespace {

constexpr float DESPAWN_DISTANCE = 2000;  // pixels from the player
constexpr float GRASS_RADIUS = 20;
constexpr float HOMING_RANGE = 340, RICOCHET_RANGE = 280;
constexpr float RETURN_SHARPNESS = 7;
constexpr float DRIP_INTERVAL = 0.13f;
constexpr float FADE_SECONDS = 0.25f;

// Steers the velocity towards another one, independent of the frame rate.
void ease(Vec2& velocity, Vec2 wished, float sharpness, float dt) {
  // The share closed depends only on the total time: at sharpness 7, one frame of 0.1 s closes
  // about 50% of the gap, and so do two of 0.05 s.
  velocity = mix(velocity, wished, 1 - std::exp(-sharpness * dt));
}

void turn_back(Shot& shot) {
  shot.returning = true;
  shot.struck.clear();  // it can hit them again on its way back
}

void steer(Run& run, Shot& shot, float dt) {
  // A `return_after` of 0 means that the shot isn't a boomerang. Without the check of `returning`,
  // the struck list would be cleared each frame and the shot could hit the same enemy again and
  // again.
  if (shot.return_after > 0 && !shot.returning && shot.age >= shot.return_after) turn_back(shot);
  if (shot.returning)
    ease(shot.velocity, direction(run.player->body.at - shot.at) * shot.return_speed,
         RETURN_SHARPNESS, dt);
  if (shot.homing > 0)
    if (const Enemy* enemy = nearest(run, shot.at, HOMING_RANGE))
      ease(shot.velocity, direction(enemy->body.at - shot.at) * length(shot.velocity), shot.homing,
           dt);
  if (shot.turn != 0)
    shot.velocity = from_angle(angle(shot.velocity) + shot.turn * dt) * length(shot.velocity);
}

void leave_behind(Run& run, Shot& shot, float dt) {
  if (shot.drips && timer_fires(shot.drip_wait, DRIP_INTERVAL, dt))
    add_zone(run, *shot.blow.move, shot.at,
             {.radius = 24, .life = 1.8f, .interval = 0.4f, .factor = 0.3f});
  // One timer paces both trails, so the evolved one is also drawn for shots with Trail::none.
  if (!timer_fires(shot.trail_wait, TRAIL_INTERVAL, dt)) return;
  if (shot.trail != Trail::none)
    run.particles->trail(shot.trail, shot.palette, shot.at - Vec2{0, SHOT_HEIGHT}, shot.velocity);
  trail_evolved(run, *shot.blow.move, shot.at, shot.velocity);
}

bool is_caught(const Run& run, const Shot& shot) {
  const Creature& player = run.player->body;
  return shot.returning && distance(shot.at, player.at) <= player.radius + 8;
}

// False if it ends in this frame.
bool fly_shot(Run& run, Shot& shot, float dt) {
  shot.before = shot.at;
  shot.at += shot.velocity * dt;
  if (distance(shot.at, run.player->body.at) > DESPAWN_DISTANCE) return false;
  if (!wall_between(run, shot.before, shot.at)) return true;
  // Only a boomerang on its way out survives a wall. It turns back from its last point before the
  // wall, which leaves a segment of no length for this frame's hit test.
  if (shot.return_after <= 0 || shot.returning) return false;
  turn_back(shot);
  shot.at = shot.before;
  return true;
}

// Bounces to the next enemy at the same speed.
bool bounce(Run& run, Shot& shot) {
  --shot.ricochets;
  // The enemy just hit is already in `struck`, so the search can't return it. With nobody else in
  // range the shot ends, even if it has bounces left.
  const Enemy* next = nearest(run, shot.at, RICOCHET_RANGE, &shot.struck);
  if (next) shot.velocity = direction(next->body.at - shot.at) * length(shot.velocity);
  return next != nullptr;
}

void earn_by_hit(Run& run, const Shot& shot) {
  // The coin number only switches this on: whatever its size, a hit has a 50% chance of one coin.
  if (shot.blow.move->numbers[Num::coin] <= 0 || !run.rng.chance(0.5f)) return;
  earn(run, &Purse::coins, 1);
  play(Sfx::coin);
}

// False if it ends at one of the enemies it hit.
bool hit_enemies(Run& run, Shot& shot) {
  // A return from the callback only skips one enemy, so these flags make the rest of the loop do
  // nothing once the shot has ended or changed course.
  bool goes_on = true, bounced = false;
  run.enemies->alive.each([&](Enemy& enemy) {
    if (!goes_on || bounced) return;
    float far = distance_to_segment(enemy.body.at, shot.before, shot.at);
    if (far > enemy.body.radius + shot.radius) return;
    // Added only after the distance test, so that enemies it merely passed can still be hit later.
    if (!shot.struck.add(run.enemies->alive.handle(enemy))) return;
    strike(run, enemy, shot.blow, shot.velocity);
    earn_by_hit(run, shot);
    // Bounces are used up before piercing: with 2 ricochets and a pierce of 0, the shot can hit
    // three enemies.
    if (shot.ricochets > 0) {
      bounced = true;
      goes_on = bounce(run, shot);
    } else {
      // Tests the value before the decrement: with a pierce of 1, the first hit lets it fly on and
      // the second ends it.
      goes_on = shot.pierce-- > 0;
    }
  });
  return goes_on;
}

void end(Run& run, Shot& shot) {
  run.shots->flying.remove(shot);
  if (shot.burst > 0) launch_ring(run, *shot.blow.move, shot.at, shot.burst, 250, 0.5f, 0.5f);
}

void make_room(Run& run) {
  Pool<Shot>& flying = run.shots->flying;
  // Removes directly instead of through end(), whose burst would launch more shots into a full
  // pool. Slots can be empty, hence the null check.
  for (int i = 0; flying.alive() >= MAX_SHOTS; ++i)
    if (Shot* oldest = flying[i]) flying.remove(*oldest);
}

void draw_shot(Canvas& canvas, const Run& run, const Shot& shot) {
  draw_shadow(canvas, shot.at, 0.9f * shot.radius);
  const Vec2 middle = shot.at - Vec2{0, SHOT_HEIGHT};
  // Up to a radius of 8 the sprite isn't enlarged by this; beyond, it grows with the root. A
  // radius of 32 gives 4, thus a scale of 1.5 * 2 = 3.
  const float grown = std::max(1.f, shot.radius / 8);
  const float opacity = opacity_near_player(run, middle, 0.2f);
  // The alpha falls linearly over the last 0.25 s: with 0.1 s left, it is at 40%.
  const EffectSprite sprite{
      .shape = shot.shape,
      .palette = shot.palette,
      .frame = int(12 * shot.age),
      .angle = flying_angle(shot.shape, angle(shot.velocity), shot.age),
      .scale = (shot.radius >= 8 ? 1.5f : 1) * std::sqrt(grown),
      .alpha = opacity * std::min(1.f, (shot.life - shot.age) / FADE_SECONDS)};
  // Shots that neither point ahead nor spin could be mistaken for a pickup or a creature. White
  // marks them as the player's: rings, which an outline would fill, have it inside.
  if (shot.shape == EffectShape::ring)
    draw_pixel_disc(canvas, middle, 5 * GROUND_SCALE * sprite.scale,
                    Colour(1, 1, 1, 0.25f * sprite.alpha));
  else if (row_of(shot.shape).flight == Flight::upright)
    draw_effect_rim(canvas, middle, sprite);
  draw_effect(canvas, middle, sprite);
}

}  // namespace

Shot& launch(Run& run, PlayerMove& move, Vec2 from, Vec2 velocity, float life, int pierce) {
  // Must come before the add, or the new shot could itself be the one that is removed.
  make_room(run);
  const MoveLook& look = look_of(run, move);
  Shot& shot = run.shots->flying.add();
  shot.blow = blow_of(run, move);
  shot.at = shot.before = from;
  shot.velocity = velocity;
  shot.life = life;
  shot.pierce = pierce;
  // A move without a size keeps the default radius.
  if (float size = number(run, move, Num::size); size > 0) shot.radius = size;
  shot.homing = move.numbers[Num::homing];
  shot.shape = look.shape;
  shot.palette = look.palette;
  shot.trail = look.trail;
  return shot;
}

void launch_ring(Run& run, PlayerMove& move, Vec2 from, int count, float speed, float life,
                 float factor) {
  float first = run.rng.range(0, TAU);
  for (int i = 0; i < count; ++i) {
    Vec2 way = from_angle(first + TAU * float(i) / float(count));
    Shot& shot = launch(run, move, from + way * 3, way * speed, life, 1);
    // Only the damage is scaled; push and side effects keep their full strength.
    shot.blow.damage *= factor;
    shot.radius = 5;
  }
}

void update_shots(Run& run, float dt) {
  run.shots->flying.each([&](Shot& shot) {
    shot.age += dt;
    cut_grass(run, shot.at, GRASS_RADIUS);
    // Checked before the flight, so a shot whose time is up strikes nobody in this frame.
    if (shot.age >= shot.life || is_caught(run, shot)) return end(run, shot);
    steer(run, shot, dt);
    leave_behind(run, shot, dt);
    light_lanterns(run, disc(shot.at, shot.radius), *shot.blow.move);
    // The order of the two calls keeps a shot that a wall has stopped from hitting an enemy behind
    // it.
    if (!fly_shot(run, shot, dt) || !hit_enemies(run, shot)) end(run, shot);
  });
}

void draw_shots(Canvas& canvas, const Run& run) {
  run.shots->flying.each([&](const Shot& shot) { draw_shot(canvas, run, shot); });
}
