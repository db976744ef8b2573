/*
 * Runs the attacks that moves leave on the ground, from placement until they end. add_field fixes
 * the damage, and update_fields then ages each field and applies the rule of its kind. Mines and
 * meteors end in go_off, turrets launch shots, and the remaining fields strike around themselves
 * at intervals. Area damage goes through blast to strike, so types, weather and critical hits
 * count there.
 */
#include "older/run/fields.h"

#include "older/run/hits.h"
#include "older/run/scene.h"
#include "older/run/shots.h"
#include "run/camera.h"
#include "run/combat/targets.h"
#include "run/countdown.h"
#include "run/draw_order.h"
#include "run/enemies/enemy.h"
#include "run/player/stats.h"
#include "stage/layers.h"
#include "stage/particles.h"

namespace older {

namespace {

Colour colour_of_field(const MoveField& field) {
  return ::colour_of(row_of(field.move->id).type);
}

float or_else(float own, float usual) {
  return own > 0 ? own : usual;
}

// Push and effects come from the move as it is now, but the damage is the one stored at placement,
// so later changes of attack power don't alter it.
void blast(Scene& scene, const MoveField& field, float factor = 1) {
  Blow blow = blow_of(scene, *field.move);
  blow.damage = field.damage * factor;
  scene.run.enemies->alive.each([&](Enemy& enemy) {
    const Vec2 way = enemy.body.at - field.at;
    // Half the enemy's radius counts: a field of 40 reaches an enemy of radius 12 up to 46 away.
    // The way points outwards, so the push leads away from the field.
    if (length(way) <= field.radius + enemy.body.radius / 2) strike(scene, enemy, blow, way);
  });
}

void go_off(Scene& scene, MoveField& field, float factor, float shakes, float seconds) {
  scene.run.particles->ring(field.at, 4, field.radius, colour_of_field(field), seconds);
  shake(scene.run, shakes);
  blast(scene, field, factor);
  scene.run.fields->all.remove(field);
}

void update_mine(Scene& scene, MoveField& mine) {
  bool touched = false;
  if (mine.age >= mine.armed_after)
    scene.run.enemies->alive.each([&](const Enemy& enemy) {
      touched = touched || distance(enemy.body.at, mine.at) <= 14 + enemy.body.radius / 2;
    });
  // A mine that nobody touches goes off at the end of its life, with half the damage.
  if (touched || mine.age >= mine.life) go_off(scene, mine, touched ? 1 : 0.5f, 2, 0.3f);
}

void update_turret(Scene& scene, MoveField& turret, float dt) {
  constexpr float RETRY_SECONDS = 0.15f, RECOIL_SECONDS = 0.12f;
  count_down(turret.recoil_t, dt);
  if ((turret.attack_t -= dt) > 0) return;
  const MoveNumbers& n = turret.move->numbers;
  const Enemy* target = nearest(scene.run, turret.at, or_else(n[Num::range], 300));
  // Without a target it looks again after 0.15 seconds instead of waiting for a whole firing
  // interval.
  turret.attack_t = target ? or_else(n[Num::rate], 0.6f) : RETRY_SECONDS;
  if (!target) return;
  const Vec2 way = direction(target->body.at - turret.at);
  launch(scene, *turret.move, turret.at, way * or_else(n[Num::speed], 300), 1.4f,
         int(n[Num::pierce]))
      .blow.damage = turret.damage;
  turret.recoil_t = RECOIL_SECONDS;
}

}  // namespace

MoveField& add_field(Scene& scene, FieldKind kind, PlayerMove& move, Vec2 at) {
  // The field keeps a pointer to the move, which must stay at its address for as long as the field
  // exists.
  return scene.run.fields->all.add({.kind = kind,
                                    .move = &move,
                                    .at = at,
                                    .damage = move.numbers[Num::dmg] * attack_power(scene.run),
                                    .radius = or_else(move.numbers[Num::radius], 40)});
}

void keep_fields(Scene& scene, FieldKind kind, int most) {
  Pool<MoveField>& all = scene.run.fields->all;
  int there = 0;
  all.each([&](const MoveField& field) { there += field.kind == kind; });
  all.each([&](MoveField& field) {
    // The count falls only for this kind, as the kind is tested first. With 5 fields and a limit
    // of 3, the tests 5 > 3 and 4 > 3 remove the first two visited, and 3 > 3 keeps the next.
    if (field.kind == kind && there-- > most) all.remove(field);
  });
}

bool has_fresh_patch(const Scene& scene, Vec2 at, float reach) {
  constexpr float FRESH_SECONDS = 1;
  const MoveField* last = nullptr;
  scene.run.fields->all.each([&](const MoveField& field) {
    if (field.kind == FieldKind::patch) last = &field;
  });
  return last && last->age < FRESH_SECONDS && distance(last->at, at) < reach;
}

void update_fields(Scene& scene, float dt) {
  constexpr float DAMAGE_INTERVAL = 0.5f;
  Pool<MoveField>& all = scene.run.fields->all;
  all.each([&](MoveField& field) {
    field.age += dt;
    // Mines check their own life and meteors go by fall_seconds, so both must leave before the
    // general life check.
    if (field.kind == FieldKind::mine) return update_mine(scene, field);
    if (field.kind == FieldKind::meteor) {
      if (field.age >= field.fall_seconds) go_off(scene, field, 1, 4, 0.35f);
      return;
    }
    if (field.age >= field.life) return all.remove(field);
    if (field.kind == FieldKind::turret) return update_turret(scene, field, dt);
    if (timer_fires(field.attack_t, DAMAGE_INTERVAL, dt)) blast(scene, field);
  });
}

}  // namespace older
