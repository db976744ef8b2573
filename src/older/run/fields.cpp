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

void blast(Scene& scene, const MoveField& field, float factor = 1) {
  Blow blow = blow_of(scene, *field.move);
  blow.damage = field.damage * factor;
  scene.run.enemies->alive.each([&](Enemy& enemy) {
    const Vec2 way = enemy.body.at - field.at;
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
  if (touched || mine.age >= mine.life) go_off(scene, mine, touched ? 1 : 0.5f, 2, 0.3f);
}

void update_turret(Scene& scene, MoveField& turret, float dt) {
  constexpr float LOOKS_AGAIN = 0.15f, RECOILS = 0.12f;
  run_out(turret.recoils, dt);
  if ((turret.next -= dt) > 0) return;
  const MoveNumbers& n = turret.move->numbers;
  const Enemy* target = nearest(scene.run, turret.at, or_else(n[Num::range], 300));
  turret.next = target ? or_else(n[Num::rate], 0.6f) : LOOKS_AGAIN;
  if (!target) return;
  const Vec2 way = direction(target->body.at - turret.at);
  launch(scene, *turret.move, turret.at, way * or_else(n[Num::speed], 300), 1.4f,
         int(n[Num::pierce]))
      .blow.damage = turret.damage;
  turret.recoils = RECOILS;
}

// ---- How they look. `time` moves them, also while the run stands still.

template <class Draw>
void draw_lying(Canvas& canvas, Vec2 at, float flatter, Draw draw) {
  canvas.push();
  canvas.move(at);
  canvas.scale({1, flatter});
  draw();
  canvas.pop();
}

float seen_of(const MoveField& field, float comes) {
  return std::clamp(std::min(2 * (field.life - field.age), comes * field.age), 0.f, 1.f);
}

void draw_fire(Canvas& canvas, const MoveField& patch, Colour colour) {
  const float seen = seen_of(patch, 6);
  draw_lying(canvas, patch.at, 0.62f, [&] {
    canvas.disc({}, patch.radius, colour.alpha(0.32f * seen));
    canvas.ring({}, 0.8f * patch.radius, 1.5f, colour.alpha(0.5f * seen));
  });
}

void draw_mine(Canvas& canvas, const MoveField& mine, Colour colour, float time) {
  const bool lit = mine.age >= mine.armed_after && std::sin(8 * time + mine.at.x) > 0.3f;
  const float seen = lit ? 1 : 0.7f;
  draw_lying(canvas, mine.at, 0.62f,
             [&] { canvas.disc({}, 0.45f * mine.radius, colour.alpha(0.18f)); });
  const Vec2 middle = mine.at - Vec2{0, 4};
  canvas.disc(middle, 6, colour.alpha(seen));
  canvas.disc(middle, 2.5f, Colour().alpha(seen));
}

void draw_falling(Canvas& canvas, const MoveField& rock, Colour colour) {
  const float part = std::clamp(rock.age / rock.falls, 0.f, 1.f);
  draw_lying(canvas, rock.at, 0.6f, [&] {
    canvas.disc({}, rock.radius * (0.3f + 0.7f * part), {0, 0, 0, 0.2f + 0.3f * part});
    canvas.ring({}, rock.radius, 1.5f, colour.alpha(0.6f));
  });
  if (rock.age <= 0) return;
  const Vec2 middle = rock.at + Vec2{40 * (1 - part), -170 * (1 - part) - 6};
  canvas.disc(middle, 14, colour.alpha(0.4f));
  canvas.disc(middle, 9, colour);
  canvas.disc(middle, 4, Colour().alpha(0.9f));
}

void draw_turret(Canvas& canvas, const MoveField& turret, Colour colour, float time) {
  const float seen = seen_of(turret, 5);
  const float bobs = 2 * std::sin(4 * time + turret.at.x) - (turret.recoils > 0 ? 2 : 0);
  draw_lying(canvas, turret.at, 0.42f, [&] { canvas.disc({}, 11, {0, 0, 0, 0.3f}); });
  const Vec2 middle = turret.at + Vec2{0, bobs - 16};
  canvas.disc(middle, 12, colour.alpha(0.35f * seen));
  canvas.disc(middle, 8, colour.alpha(seen));
  canvas.disc(middle, 3.5f, Colour().alpha(seen));
}

}  // namespace

MoveField& add_field(Scene& scene, FieldKind kind, PlayerMove& move, Vec2 at) {
  return scene.run.fields->all.add({.kind = kind,
                                    .move = &move,
                                    .at = at,
                                    .damage = move.numbers[Num::dmg] * atk(scene.run),
                                    .radius = or_else(move.numbers[Num::radius], 40)});
}

void keep_fields(Scene& scene, FieldKind kind, int most) {
  Pool<MoveField>& all = scene.run.fields->all;
  int there = 0;
  all.each([&](const MoveField& field) { there += field.kind == kind; });
  all.each([&](MoveField& field) {
    if (field.kind == kind && there-- > most) all.remove(field);
  });
}

bool has_fresh_patch(const Scene& scene, Vec2 at, float reach) {
  constexpr float FRESH = 1;  // seconds
  const MoveField* last = nullptr;
  scene.run.fields->all.each([&](const MoveField& field) {
    if (field.kind == FieldKind::patch) last = &field;
  });
  return last && last->age < FRESH && distance(last->at, at) < reach;
}

void update_fields(Scene& scene, float dt) {
  constexpr float BURNS_EVERY = 0.5f;
  Pool<MoveField>& all = scene.run.fields->all;
  all.each([&](MoveField& field) {
    field.age += dt;
    if (field.kind == FieldKind::mine) return update_mine(scene, field);
    if (field.kind == FieldKind::meteor) {
      if (field.age >= field.falls) go_off(scene, field, 1, 4, 0.35f);
      return;
    }
    if (field.age >= field.life) return all.remove(field);
    if (field.kind == FieldKind::turret) return update_turret(scene, field, dt);
    if (comes_round(field.next, BURNS_EVERY, dt)) blast(scene, field);
  });
}

void draw_fields(Canvas& canvas, const Scene& scene) {
  scene.run.fields->all.each([&](const MoveField& field) {
    const Colour colour = colour_of_field(field);
    canvas.place({ORDER_WORLD, LAYER_MARKS});
    if (field.kind == FieldKind::patch) return draw_fire(canvas, field, colour);
    if (field.kind == FieldKind::mine) return draw_mine(canvas, field, colour, scene.looks_t);
    if (field.kind == FieldKind::meteor) return draw_falling(canvas, field, colour);
    canvas.place({ORDER_WORLD, LAYER_WORLD, field.at.y});
    draw_turret(canvas, field, colour, scene.looks_t);
  });
}

}  // namespace older
