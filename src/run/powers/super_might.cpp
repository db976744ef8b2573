/*
 * Turns the strength of a power into hits on enemies, and shows the blasts that go with them.
 * might_of fixes the damage, and hit scales it by a Smash, strikes, and then limits what a boss
 * has lost. hit_all goes through hit for each enemy it finds, so the same limit holds for areas.
 * The tally of boss damage lives in the Might, so all hits of one use have to share the same
 * object; a copy would count separately.
 */
#include "run/powers/super_might.h"

#include "kit/language.h"
#include "run/camera.h"
#include "run/combat/enemy_damage.h"
#include "run/enemies/enemy.h"
#include "run/floaters.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/run.h"
#include "stage/effect_sprites.h"
#include "stage/particles.h"

namespace {

constexpr double MAX_BOSS_DAMAGE_SHARE = 0.28;  // of its full health

// Slots fill from the front, so the search stops at the boss's own slot, at the first empty one,
// or at the last. A slot that isn't the boss's own is taken over with its tally at zero.
double& damage_taken_by(Might& might, Handle<Enemy> boss) {
  size_t i = 0;
  while (i + 1 < might.boss_damage.size() && might.boss_damage[i].boss &&
         might.boss_damage[i].boss != boss)
    ++i;
  if (might.boss_damage[i].boss != boss) might.boss_damage[i] = {boss};
  return might.boss_damage[i].taken;
}

}  // namespace

Might might_of(const Run& run, Type type) {
  return {.type = type, .damage = float(100 + 24 * run.player->level) * attack_power(run)};
}

void hit(Run& run, Might& might, Enemy& enemy, const Smash& smash, Vec2 from) {
  Blow blow{.kind = MoveKind::nova,  // no ability depends on this kind
            .type = might.type,
            .damage = might.damage * smash.factor,
            .push = smash.push,
            .effects = smash.effects,
            .colour = might.tone(Tone::light)};
  blow.effects.chance = 1;
  double before = enemy.health.hp();
  strike(run, enemy, blow, direction(enemy.body.at - from));
  if (!enemy.boss || enemy.health.fallen()) return;
  // One use doesn't decide a boss fight, but whoever falls stays down. So the limit comes after the
  // full hit, as health that is given back.
  double& taken = damage_taken_by(might, run.enemies->alive.handle(enemy));
  // Counts the health really lost and not the damage of the blow. For a boss with 10000 health the
  // limit is 2800: if 2500 were taken and this hit took 600, 300 are given back and the tally
  // stays at 2800.
  taken += before - enemy.health.hp();
  double excess = taken - MAX_BOSS_DAMAGE_SHARE * enemy.health.max();
  if (excess <= 0) return;
  give_back(run, enemy, excess);
  taken -= excess;
}

int hit_all(Run& run, Might& might, const Area& area, const Smash& smash, float share,
            Struck* seen) {
  int struck = 0;
  run.enemies->alive.each([&](Enemy& enemy) {
    if (!area.has(enemy.body.at, enemy.body.radius * share)) return;
    if (seen && !seen->add(run.enemies->alive.handle(enemy))) return;
    hit(run, might, enemy, smash, area.at);
    ++struck;
  });
  return struck;
}

void recharge(Run& run, float& wait, float dt, std::string_view ready, Colour colour) {
  // A wait that is already over returns before the subtraction, so the text appears only in the
  // step in which the wait runs out.
  if (wait <= 0 || (wait -= dt) > 0) return;
  wait = 0;
  float_text(run, run.player->body.head(20), t(ready), colour);
}

void show_blast(Run& run, const Might& might, Vec2 at, float radius, float shaking) {
  run.particles->ring(at, 0.15f * radius, radius, might.tone(Tone::light), 0.38f, 4);
  run.particles->burst(at, might.tone(Tone::middle), 16, 170);
  run.particles->sprite(EffectShape::boom, might.palette(), at - Vec2{0, 10},
                        {.life = 0.3f,
                         .scale = std::clamp(radius / 130, 1.2f, 2.4f),
                         .frames = 10,
                         .fades = false,
                         .certain = true});
  shake(run, shaking);
}

void fling(Run& run, const Might& might, EffectShape shape, Vec2 at, const Fling& how) {
  for (int i = 0; i < how.count; ++i) {
    float angle = TAU * float(i) / float(how.count);
    Vec2 way = from_angle(angle);
    run.particles->sprite(shape, might.palette(), at + way * how.from,
                          {.velocity = way * how.speed,
                           .life = how.life,
                           .scale = how.scale,
                           .angle = flying_angle(shape, angle, 0),
                           .certain = true});
  }
}
