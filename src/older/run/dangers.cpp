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

constexpr float FLATTER = 0.8f;  // places are seen from above and a little aside

void strike_place(Scene& scene, const Warning& w) {
  constexpr float BODY = 0.6f, LARGE = 60;
  Run& run = scene.run;
  const Area& area = w.area;
  if (area.shape == Area::strip) {
    run.particles->beam(area.at, area.angle, area.reach, area.width, w.colour, 0.3f);
  } else {
    run.particles->ring(area.at, 4, area.reach, w.colour, 0.35f);
    if (area.reach > LARGE) shake(run, 4);
  }
  const Creature& body = run.player->body;
  if (run.player->dead || !area.has(body.at, BODY * body.radius)) return;
  Harm harm = w.harm;
  harm.sure = true;
  hurt_player(scene, harm);
  if (w.slows > 0) hold_player(run, Hold::slow, w.slows);
}

void draw_place(Canvas& canvas, const Warning& w, float part) {
  canvas.scale({1, FLATTER});
  canvas.disc({}, w.area.reach, w.colour.alpha(0.16f + 0.22f * part));
  canvas.ring({}, w.area.reach, 2, w.colour.alpha(0.75f));
  canvas.disc({}, w.area.reach * part, w.colour.alpha(0.3f));
}

void draw_strip(Canvas& canvas, const Warning& w, float part) {
  const float half = w.area.width / 2, length = w.area.reach;
  canvas.turn(w.area.angle);
  canvas.box({0, -half, length, 2 * half}, w.colour.alpha(0.16f + 0.22f * part));
  for (float side : {-half, half}) canvas.line({0, side}, {length, side}, 2, w.colour.alpha(0.75f));
  canvas.box({0, -half, length * part, 2 * half}, w.colour.alpha(0.3f));
}

}  // namespace

void update_warnings(Scene& scene, float dt) {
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
  constexpr float LIFE = 2.4f, RADIUS = 7;
  const Creature& player = scene.run.player->body;
  Pool<EnemyShot>& flying = scene.run.enemy_shots->flying;
  flying.each([&](EnemyShot& shot) {
    shot.age += dt;
    shot.at += shot.velocity * dt;
    const bool hits = distance(shot.at, player.at) < RADIUS + player.radius;
    if (!hits && shot.age < LIFE) return;
    flying.remove(shot);
    if (hits) hurt_player(scene, {.amount = shot.damage, .type = shot.type});
  });
}

void draw_warnings(Canvas& canvas, const Scene& scene) {
  scene.run.warnings->all.each([&](const Warning& w) {
    const float part = std::clamp(w.age / std::max(0.01f, w.delay), 0.f, 1.f);
    canvas.push();
    canvas.move(w.area.at);
    w.area.shape == Area::strip ? draw_strip(canvas, w, part) : draw_place(canvas, w, part);
    canvas.pop();
  });
}

void draw_enemy_shots(Canvas& canvas, const Scene& scene) {
  scene.run.enemy_shots->flying.each([&](const EnemyShot& shot) {
    const Colour colour = colour_of(shot.type);
    canvas.push();
    canvas.move(shot.at);
    canvas.scale({1, 0.42f});
    canvas.disc({}, 6, {0, 0, 0, 0.3f});
    canvas.pop();
    const Vec2 middle = shot.at - Vec2{0, LIFT};
    canvas.disc(middle, 8, colour.alpha(0.35f));
    canvas.disc(middle, 5, colour);
    canvas.disc(middle - Vec2{1, 1}, 2, Colour().alpha(0.85f));
  });
}

}  // namespace older
