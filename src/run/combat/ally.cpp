/*
 * Runs the creatures that fight for the player, from their arrival to their departure.
 * `summon_legend` fills `run.ally` with a new one; `update_ally` then lets it take contact damage,
 * walk and attack, in that order, and `draw_ally` shows it with its health bar. `here` switches an
 * ally on: losing all health clears it, and updates and drawing then return at once. Captured
 * allies take the same path, but attack through `strike_like_boss`.
 */
#include "run/combat/ally.h"

#include "content/species.h"
#include "engine/format.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "run/camera.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/targets.h"
#include "run/countdown.h"
#include "run/draw_order.h"
#include "run/enemies/enemy.h"
#include "run/enemies/roster.h"
#include "run/notices.h"
#include "run/player/player.h"
#include "run/run.h"
#include "run/world/terrain.h"
#include "stage/layers.h"
#include "stage/particles.h"

namespace {

constexpr float TARGET_RANGE = 380, ATTACK_RANGE = 240;                    // pixels
constexpr float ATTACK_INTERVAL = 1.25f, CAPTURED_ATTACK_INTERVAL = 1.7f;  // seconds

Colour colour_of(const Ally& ally) {
  return colour_of(ally.body.species->types[0]);
}

const Species* any_legend(Run& run) {
  std::vector<const Species*> pool;
  for (const Species& species : all_species())
    if (species.legendary && species.painted) pool.push_back(&species);
  pool = available(pool);
  // The pool can be empty, and there is nothing to pick from then; `summon_legend` does nothing on
  // null.
  return pool.empty() ? nullptr : run.rng.pick(pool);
}

void leave_player(Run& run, Ally& ally) {
  run.particles->ring(ally.body.at, 8, 110, colour_of(ally), 0.6f, 4);
  run.particles->burst(ally.body.at - Vec2{0, 20}, colour_of(ally), 30, 220);
  float_text(run, ally.body.at - Vec2{0, 50}, fill(t("%s se retira"), ally.body.species->name),
             GOLD, 20);
  // The list of fallen bodies takes over the fading, because the ally itself isn't drawn once
  // `here` is false.
  run.enemies->fallen.add(ally.body).fade = 0.6f;
  ally.here = false;
}

// Adds up all enemies that touch it, within a margin of 6 pixels: two with 20 damage each take 22.
// The wait of 0.6 s starts only after a real hit, so the first touch after a quiet time hurts at
// once.
void take_contact_damage(Run& run, Ally& ally, float dt) {
  if ((ally.contact_t -= dt) > 0) return;
  float damage = 0;
  run.enemies->alive.each([&](const Enemy& enemy) {
    float touching = enemy.body.radius + ally.body.radius + 6;
    if (distance(enemy.body.at, ally.body.at) < touching) damage += 0.55f * damage_now(enemy);
  });
  if (damage <= 0) return;
  ally.contact_t = 0.6f;
  ally.body.flash = 1;
  ally.health.hit(double(damage));
  if (ally.health.fallen()) leave_player(run, ally);
}

// Starts to walk at a larger distance than it stops, so that it doesn't react to every step.
void follow_target(const Run& run, Ally& ally, const Enemy* target, float dt) {
  Vec2 player = run.player->body.at, to = player + ally.beside;
  float speed = 150;
  // Goes after a target more than 170 pixels away, but only while the player is within 420.
  // Otherwise it heads for its place beside the player.
  if (target && distance(target->body.at, ally.body.at) > 170 &&
      distance(player, ally.body.at) < 420) {
    to = target->body.at;
    speed = 190;
  }
  // At 40 pixels, an ally that stands stays where it is, while one that walks carries on until 28.
  ally.walks = distance(to, ally.body.at) > (ally.walks ? 28 : 52);
  Vec2 way = direction(to - ally.body.at);
  if (ally.walks) ally.body.at += way * speed * dt;
  // The condition also protects the next line, which reads `target` when the ally stands still.
  if (ally.walks || target)
    face(ally.body, angle(ally.walks ? way : target->body.at - ally.body.at));
  keep_doing(ally.body, ally.walks ? Clip::walk : Clip::idle);
}

// Every third attack is a strong one.
void strike_target(Run& run, Ally& ally, const Enemy& target) {
  bool great = ++ally.strikes % 3 == 0;
  Vec2 at = target.body.at, from = ally.body.body();
  float radius = great ? 120 : 78;
  Colour colour = colour_of(ally);
  do_attack(ally.body, Clip::attack, ATTACK_INTERVAL, angle(at - from));
  run.particles->beam(from, angle(at - from), distance(at, from), 10, colour);
  run.particles->ring(at, 6, radius, colour, 0.4f, great ? 5 : 3);
  run.particles->burst(at, colour, great ? 22 : 12, 200);
  run.particles->burst(at, {}, 6, 120);
  if (great) {
    shake(run, 3);
    run.particles->ring(ally.body.at, 6, 90, colour, 0.5f);
  }
  // Hits all enemies within the radius around the target, and pushes them away from that point. A
  // great attack deals 2.2 times the damage.
  run.enemies->alive.each([&](Enemy& enemy) {
    if (distance(enemy.body.at, at) > radius) return;
    hurt_enemy(run, enemy,
               {.amount = double(ally.damage) * (great ? 2.2 : 1),
                .colour = colour,
                .way = enemy.body.at - at,
                .push = great ? 160.f : 90.f,
                .by_ally = true});
  });
}

// Spawn animation: captured allies grow out of the sphere with a small overshoot; legendary ones
// fade in.
Creature body_while_spawning(const Ally& ally) {
  constexpr float START_SIZE = 0.08f, OVERSHOOT = 1.7f;  // of its size
  const float duration = ally.captured ? 0.45f : 0.8f;   // seconds
  // A copy, so that the animation doesn't change the ally's own stretch and tint.
  Creature body = ally.body;
  if (ally.age >= duration) return body;
  const float part = ally.age / duration, back = part - 1;
  if (ally.captured) {
    // Runs from 0 to 1 but passes 1 on the way: at 60 % of the time, `back` is -0.4 and the result
    // 1 + 0.16 * 0.62, about 1.1.
    const float size = 1 + back * back * ((OVERSHOOT + 1) * back + OVERSHOOT);
    stretch(body, body.stretch * mix(START_SIZE, 1.f, size));
  } else {
    body.tint.a *= part;
  }
  return body;
}

}  // namespace

bool has_ally(const Run& run) {
  return run.ally->here;
}

void summon_legend(Run& run, Vec2 altar) {
  const Species* species = any_legend(run);
  if (!species) return;
  float minutes = float(run.run_time / 60), level = float(run.player->level);
  Ally& ally = *run.ally;
  // Replaces the whole ally, so its age, timers and strikes start afresh, and age 0 starts the
  // spawn animation.
  ally = {.here = true, .body = make_creature(*species), .health = {}};
  ally.body.at = altar + Vec2{0, 10};
  ally.health.begin(std::round(500.0 + 70.0 * double(level) + 45.0 * double(minutes)));
  ally.damage = 26 + 4.5f * level + 2 * minutes;

  Colour colour = colour_of(ally);
  for (int i = 0; i < 3; ++i)
    run.particles->ring(altar, 8, 90 + 50 * float(i), colour, 0.7f + 0.2f * float(i), 5 - float(i));
  run.particles->burst(altar - Vec2{0, 30}, colour, 40, 260);
  run.particles->burst(altar - Vec2{0, 30}, GOLD, 24, 160);
  shake(run, 6);
  play(Sfx::legend);
  say(run, fill(t("¡%s responde al llamado!"), species->name), 3);
}

void update_ally(Run& run, Ally& ally, float dt) {
  if (!ally.here) return;
  ally.age += dt;
  step_creature(ally.body, dt);
  take_contact_damage(run, ally, dt);
  // Contact damage can just have sent it away, and an ally that has left mustn't walk or attack.
  if (!ally.here) return;
  const Enemy* target = nearest(run, ally.body.at, TARGET_RANGE);
  follow_target(run, ally, target, dt);
  // Counts down without a target too, so an ally that has waited long enough strikes as soon as
  // one is in range.
  ally.attack_t -= dt;
  if (!target || ally.attack_t > 0 || distance(target->body.at, ally.body.at) > ATTACK_RANGE)
    return;
  restart_timer(ally.attack_t, ally.captured ? CAPTURED_ATTACK_INTERVAL : ATTACK_INTERVAL);
  if (ally.captured)
    strike_like_boss(run, ally, *target);
  else
    strike_target(run, ally, *target);
}

void draw_ally(Canvas& canvas, const Run& run, const Ally& ally) {
  if (!ally.here) return;
  canvas.place({ORDER_WORLD, LAYER_WORLD, ally.body.at.y});
  Creature body = body_while_spawning(ally);
  body.rim = FRIEND_RIM;
  draw_standing(canvas, run, body);
  constexpr float BAR_WIDTH = 44, BAR_HEIGHT = 4;
  // Placed by the ally's own body and not the animated copy, so the bar doesn't move while a
  // captured ally grows.
  Vec2 at = ally.body.at - Vec2{BAR_WIDTH / 2, ally.body.body_height + 12};
  canvas.box(Rect{at.x, at.y, BAR_WIDTH, BAR_HEIGHT}.grown(2), {0.04f, 0.05f, 0.1f, 0.85f});
  canvas.box({at.x, at.y, BAR_WIDTH * float(ally.health.share()), BAR_HEIGHT}, GREEN);
}
