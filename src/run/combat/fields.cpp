/*
 * Keeps the attacks that lie on the ground, from placing them to their last blow. A field copies
 * the move's damage when it is added, while colours and other numbers are read from the move as
 * they are needed. Each frame ages a field and hands it to the step of its kind. Mines and meteors
 * end themselves by exploding; turrets and patches act on a timer until their life is over. The
 * limits on their number rely on the pool visiting fields in the order in which they were added.
 */
#include "run/combat/fields.h"

#include "run/camera.h"
#include "run/combat/reach.h"
#include "run/countdown.h"
#include "run/moves/attack.h"
#include "run/player/stats.h"
#include "stage/particles.h"

namespace {

constexpr float MINE_TRIGGER_RADIUS = 14;    // pixels
constexpr float EXPIRED_MINE_FACTOR = 0.5f;  // on the damage, if nobody has triggered it
constexpr float RETARGET_INTERVAL = 0.15f, RECOIL_SECONDS = 0.12f;
constexpr float PATCH_INTERVAL = 0.5f;  // seconds

// The blow is made anew for each enemy, but its damage is replaced by the one stored at placement,
// so later changes of the player's strength don't alter it.
void blast(Run& run, const MoveField& field, float factor = 1) {
  each_reached(run, disc(field.at, field.radius), *field.move, 0.5f, [&](Enemy& enemy) {
    Blow blow = blow_of(run, *field.move);
    blow.damage = field.damage * factor;
    strike(run, enemy, blow, enemy.body.at - field.at);
  });
}

void remove(Run& run, MoveField& field) {
  run.fields->all.remove(field);
}

void step_mine(Run& run, MoveField& field) {
  bool triggered = false;
  if (field.age >= field.armed_after)
    run.enemies->alive.each([&](const Enemy& enemy) {
      // Half of the body's radius counts: an enemy of radius 10 sets the mine off from 19 pixels
      // away.
      triggered = triggered ||
                  disc(field.at, MINE_TRIGGER_RADIUS).has(enemy.body.at, enemy.body.radius / 2);
    });
  // Reaching its life doesn't just remove a mine: it goes on to explode below, with half the
  // damage if nobody stands on it.
  if (!triggered && field.age < field.life) return;

  Colour colour = colour_of(run, *field.move);
  run.particles->ring(field.at, 4, field.radius, colour);
  run.particles->burst(field.at - Vec2{0, 6}, colour, 10, 150);
  shake(run, 2);
  blast(run, field, triggered ? 1 : EXPIRED_MINE_FACTOR);
  if (field.shards > 0) launch_ring(run, *field.move, field.at, field.shards, 250, 0.45f, 0.5f);
  remove(run, field);
}

void step_meteor(Run& run, MoveField& field) {
  // Age starts at minus the delay, so a delay of 0.3 and a fall of 0.5 seconds make it strike
  // after 0.8.
  if (field.age < field.fall_seconds) return;
  Colour colour = colour_of(run, *field.move);
  run.particles->ring(field.at, 4, field.radius, colour, 0.35f);
  run.particles->burst(field.at - Vec2{0, 6}, colour, 12, 170);
  shake(run, 4);
  if (field.scale > 1) {
    run.particles->ring(field.at, 8, 1.3f * field.radius, {}, 0.3f, 4);
    run.particles->burst(field.at - Vec2{0, 10}, {}, 10, 240);
    shake(run, 9);
  }
  blast(run, field);
  remove(run, field);
}

void step_turret(Run& run, MoveField& field, float dt) {
  count_down(field.recoil_t, dt);
  if ((field.attack_t -= dt) > 0) return;
  const MoveNumbers& numbers = field.move->numbers;
  const Enemy* target = nearest(run, field.at, numbers[Num::range]);
  // Without a target it looks again after a short while instead of waiting for a whole shot
  // interval.
  restart_timer(field.attack_t, target ? numbers[Num::rate] : RETARGET_INTERVAL);
  if (!target) return;
  field.recoil_t = RECOIL_SECONDS;
  Shot& shot = launch(run, *field.move, field.at,
                      direction(target->body.at - field.at) * numbers[Num::speed], 1.4f,
                      int(number(run, *field.move, Num::pierce)));
  shot.blow.damage = field.damage;
}

void step_patch(Run& run, MoveField& field, float dt) {
  if (timer_fires(field.attack_t, PATCH_INTERVAL, dt)) blast(run, field);
  MoveLook look = look_of(run, *field.move);
  // The chance grows with dt, which gives about three sprites a second at any frame rate.
  if (look.aura == EffectShape::none || !run.fx_rng.chance(3 * dt)) return;
  Vec2 aside{run.fx_rng.range(-0.6f, 0.6f) * field.radius, -4};
  run.particles->sprite(look.aura, look.palette, field.at + aside, {.velocity = {0, -40}});
}

void step_field(Run& run, MoveField& field, float dt) {
  field.age += dt;
  if (field.kind == FieldKind::mine) return step_mine(run, field);
  if (field.kind == FieldKind::meteor) return step_meteor(run, field);
  // Half a frame of tolerance ends the field on the frame nearest to its life, so that rounding in
  // the summed age can't add another: with dt 0.02 and life 3, it ends from age 2.99.
  if (field.age + dt / 2 >= field.life) return remove(run, field);
  if (field.kind == FieldKind::turret)
    step_turret(run, field, dt);
  else
    step_patch(run, field, dt);
}

}  // namespace

MoveField& add_field(Run& run, FieldKind kind, PlayerMove& move, Vec2 at) {
  return run.fields->all.add({.kind = kind,
                              .move = &move,
                              .at = at,
                              .damage = blow_of(run, move).damage,
                              .attack_t = kind == FieldKind::turret ? 0.3f : 0});
}

MoveField& lay_mine(Run& run, PlayerMove& move, Vec2 at) {
  MoveField& mine = add_field(run, FieldKind::mine, move, at);
  mine.life = move.numbers[Num::dur];
  mine.radius = number(run, move, Num::radius);
  return mine;
}

void drop_meteor(Run& run, PlayerMove& move, Vec2 at, const MeteorSpec& spec) {
  MoveField& meteor = add_field(run, FieldKind::meteor, move, at);
  meteor.age = -spec.delay;
  meteor.fall_seconds = spec.fall_seconds;
  meteor.radius = spec.radius;
  meteor.damage *= spec.factor;
  meteor.scale = spec.scale;
}

void keep_fields(Run& run, FieldKind kind, int most) {
  int count = 0;
  MoveField* newest = nullptr;
  run.fields->all.each([&](MoveField& field) {
    if (field.kind == kind) newest = &field, ++count;
  });
  run.fields->all.each([&](MoveField& field) {
    // The count falls with each field of the kind, kept or not. With three fields and `most` 2,
    // the first sees 3 and goes, the others see 2 and 1 and stay.
    if (field.kind != kind || count-- <= most) return;
    if (kind == FieldKind::turret) newest->attack_t = field.attack_t;
    remove(run, field);
  });
}

bool has_fresh_patch(const Run& run, Vec2 at, float reach) {
  constexpr float FRESH_SECONDS = 1;
  bool last = false;
  run.fields->all.each([&](const MoveField& field) {
    // Each patch overwrites the answer, so the last one visited decides, even if an older one is
    // fresh and near.
    if (field.kind == FieldKind::patch)
      last = field.age < FRESH_SECONDS && distance(field.at, at) < reach;
  });
  return last;
}

void update_fields(Run& run, float dt) {
  run.fields->all.each([&](MoveField& field) { step_field(run, field, dt); });
}
