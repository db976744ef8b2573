#include "run/combat/warning.h"

#include "kit/sounds.h"
#include "run/camera.h"
#include "run/combat/enemy_damage.h"
#include "run/enemies/enemy.h"
#include "run/player.h"
#include "run/run.h"
#include "stage/particles.h"

namespace {

constexpr float BODY = 0.6f;  // of it must stand inside
constexpr float LARGE = 60;   // pixels: a blast that shakes the ground
constexpr float SEEN_FLAT = 0.8f;

void show_strike(Run& run, const Warning& w) {
  const Area& area = w.area;
  if (area.shape == Area::strip) {
    run.particles->beam(area.at, area.angle, area.reach, area.width, w.colour);
  } else if (w.pillar) {
    run.particles->beam(area.at, -PI / 2, 420, 1.1f * area.reach, w.colour);
    run.particles->ring(area.at, 4, 1.3f * area.reach, Colour(0xfff3c8), 0.4f);
    play(Sfx::judge);
    shake(run, 3);
  } else {
    run.particles->ring(area.at, 4, area.reach, w.colour, 0.35f);
    if (area.reach > LARGE) shake(run, 4);
  }
}

void strike_enemies(Run& run, const Warning& w) {
  run.enemies->alive.each([&](Enemy& enemy) {
    if (enemy.scripted || !w.area.has(enemy.body.at, BODY * enemy.body.radius)) return;
    hurt_enemy(run, enemy,
               {.amount = w.ally_damage,
                .colour = w.colour,
                .way = enemy.body.at - w.area.at,
                .push = 140});
  });
}

void strike_player(Run& run, const Warning& w) {
  const Creature& body = run.player->body;
  if (run.player->dead || !w.area.has(body.at, BODY * body.radius)) return;
  Harm harm = w.harm;
  harm.sure = true;  // who was just hit is hit again
  hurt_player(run, harm);
  if (w.slows > 0) hold_player(run, Hold::slow, w.slows);
}

void fill(Canvas& canvas, const Warning& w) {
  float part = std::clamp(w.age / std::max(0.01f, w.delay), 0.f, 1.f);
  Colour inside = w.colour.alpha(0.16f + 0.22f * part), edge = w.colour.alpha(0.75f),
         filled = w.colour.alpha(0.3f);
  float reach = w.area.reach, half = w.area.width / 2;
  if (w.area.shape == Area::disc) {
    canvas.scale({1, SEEN_FLAT});
    canvas.disc({}, reach, inside);
    canvas.disc({}, reach * part, filled);
    canvas.ring({}, reach, 2, edge);
    return;
  }
  canvas.turn(w.area.angle);
  canvas.box({0, -half, reach, 2 * half}, inside);
  canvas.box({0, -half, reach * part, 2 * half}, filled);
  for (float side : {-half, half}) canvas.line({0, side}, {reach, side}, 2, edge);
}

}  // namespace

Warning& warn(Run& run, const Warning& warning) {
  return run.warnings->all.add(warning);
}

void update_warnings(Run& run, float dt) {
  run.warnings->all.each([&](Warning& w) {
    const Enemy* attacker = run.enemies->alive.get(w.attacker);
    if (!attacker || !attacker->ailments.helpless()) w.age += dt;
    if (w.age < w.delay) return;
    show_strike(run, w);
    if (w.ally_damage > 0)
      strike_enemies(run, w);
    else
      strike_player(run, w);
    run.warnings->all.remove(w);
  });
}

void draw_warnings(Canvas& canvas, const Run& run) {
  run.warnings->all.each([&](const Warning& w) {
    canvas.push();
    canvas.move(w.area.at);
    fill(canvas, w);
    canvas.pop();
  });
}
