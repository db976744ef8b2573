/*
 * Turns hits into lost health, statuses and kills. A move's hit starts as a Blow from blow_of;
 * strike applies types, weather and chance, and passes the result to hurt_enemy. Burns, poison and
 * finish_off go to hurt_enemy directly, so they skip those factors but still meet the shield. When
 * health runs out there, fall pays the loot and moves the body to the fallen.
 */
#include "older/run/hits.h"

#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "older/run/scene.h"
#include "run/combat/ailments.h"
#include "run/countdown.h"
#include "run/enemies/enemy.h"
#include "run/floaters.h"
#include "run/player/damage.h"
#include "run/player/moves.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/world/weather.h"

namespace older {

namespace {

constexpr int MAX_STACKS = 8;

void show_number(Scene& scene, const Enemy& enemy, double amount, const EnemyHit& hit) {
  constexpr Colour SUPER{0xffe14d}, WEAK{0xa3abb8};
  const bool super = hit.effectiveness == Effectiveness::super;
  const Colour colour = super ? SUPER
                        : hit.effectiveness == Effectiveness::weak
                            ? WEAK
                            : mix(hit.colour, Colour(), 0.55f);
  float_number(scene.run, enemy.head(4), amount, colour, super ? 26 : enemy.boss ? 24 : 18);
}

// What the shield lets through.
double past_shield(Scene& scene, Enemy& enemy, double amount) {
  constexpr Colour ABSORBED{0x9fd8ff};
  const double absorbed = std::min(enemy.shield.left, amount);
  // A shield of 5 against 12 damage is used up and lets 7 through. If it covers the whole amount,
  // the result is 0, and the number and weaker flash here replace those of an ordinary hit.
  enemy.shield.left -= absorbed;
  if (absorbed < amount) return amount - absorbed;
  float_number(scene.run, enemy.head(4), amount, ABSORBED);
  enemy.body.flash = 0.5f;
  return 0;
}

void fall(Scene& scene, Enemy& enemy) {
  constexpr float FADE_SECONDS = 0.9f;
  ++scene.won.kills;
  play(enemy.boss ? Sfx::bossDown : Sfx::faint);
  drop_loot(scene, enemy);
  // The fallen pool gets its own copy of the body to play the faint clip and fade, so this must
  // come before the enemy leaves the living.
  Creature& body = scene.run.enemies->fallen.add(enemy.body);
  body.fade = FADE_SECONDS;
  do_once(body, Clip::faint, 1, true);
  scene.run.enemies->alive.remove(enemy);
}

void leave_marks(Enemy& enemy, const HitEffects& effects) {
  Ailments& a = enemy.ailments;
  if (effects.burn > 0) {
    // Stacks add up to the limit, so 6 and 3 make 8, and each new hit restarts the time for all of
    // them.
    a.burn = std::min(MAX_STACKS, a.burn + effects.burn);
    a.burn_t = 3;
  }
  if (effects.poison > 0) {
    a.poison = std::min(MAX_STACKS, a.poison + effects.poison);
    a.poison_t = 4;
  }
  if (effects.slow > 0) {
    // Slowness doesn't add up: the stronger one stays, and a hit only lengthens the time to 1.2
    // seconds if less is left.
    a.slow = std::max(a.slow, effects.slow);
    a.slow_t = std::max(a.slow_t, 1.2f);
  }
}

}  // namespace

Blow blow_of(const Scene& scene, PlayerMove& move) {
  const Move& row = row_of(move.id);
  const MoveNumbers& n = move.numbers;
  return {
      .move = &move,
      .kind = row.kind,
      .type = row.type,
      .damage = n[Num::dmg] * attack_power(scene.run),
      .push = n[Num::knock],
      .effects = {.burn = int(n[Num::burn]), .poison = int(n[Num::poison]), .slow = n[Num::slow]},
      .colour = colour_of(row.type)};
}

void strike(Scene& scene, Enemy& enemy, const Blow& blow, Vec2 way) {
  if (enemy.health.fallen()) return;
  Run& run = scene.run;
  const float match = type_factor(run.rules, blow.type, *enemy.def.species);
  float damage = blow.damage * match * weather_factor(run, blow.type);
  if (run.rng.chance(run.build->perks.crit)) {
    damage *= 1.5f;
    float_text(run, enemy.head(26), t("¡Crítico!"), AMBER, 16);
  }
  // The drain counts the damage before rounding and before the shield takes its part.
  if (auto* chime = item_with(run, &ItemEffects::drain))
    store_healing(run, damage * chime->fx.drain, chime->fx.drain_cap);
  hurt_enemy(scene, enemy,
             {.amount = double(damage),
              .colour = blow.colour,
              .way = way,
              .push = blow.push,
              .effectiveness = effectiveness(match)});
  // The marks also stay on an enemy whose shield took the whole hit.
  if (!enemy.health.fallen()) leave_marks(enemy, blow.effects);
}

void hurt_enemy(Scene& scene, Enemy& enemy, const EnemyHit& hit) {
  if (enemy.health.fallen()) return;
  // Each hit counts for at least 1, so 0.3 becomes 1 before the shield is asked.
  double amount = std::max(1.0, std::round(hit.amount));
  if (!hit.past_shield && enemy.shield.left > 0) amount = past_shield(scene, enemy, amount);
  // Nothing got past the shield, so there is no push, sound or second number.
  if (amount <= 0) return;
  if (!hit.quiet) {
    show_number(scene, enemy, amount, hit);
    play(Sfx::hit);
  }
  if (!enemy.boss) enemy.push += direction(hit.way) * hit.push;
  enemy.body.flash = 1;
  enemy.health.hit(amount);
  if (enemy.health.fallen()) fall(scene, enemy);
}

// A shield saves it from this, too.
void finish_off(Scene& scene, Enemy& enemy) {
  if (enemy.health.fallen()) return;
  // With health at 1, the smallest hit is enough, and the kill takes the usual way through
  // hurt_enemy with its loot and count.
  enemy.health.begin(1, enemy.health.max());
  hurt_enemy(scene, enemy, {.amount = 1});
}

void update_ailments(Scene& scene, Enemy& enemy, float dt) {
  constexpr Colour FIRE{0xff9a4d}, POISON{0xd47cf0};
  constexpr Colour BURNING{1, 0.75f, 0.55f}, POISONED{0.85f, 0.65f, 1}, SLOWED{0.7f, 0.85f, 1};
  Ailments& a = enemy.ailments;
  count_down(a.slow_t, dt);
  // Without this reset, leave_marks would keep the old strength when a weaker slowness comes
  // later.
  if (a.slow_t <= 0) a.slow = 0;
  if (a.burn > 0) {
    const float level = float(scene.run.player->level);
    // Three stacks at level 10 give 1.6 * 3 * 1.6 = 7.68, which hurt_enemy rounds to 8. The
    // player's present level counts, not the one at the time of the hit.
    if (timer_fires(a.burn_damage_t, 0.5f, dt))
      hurt_enemy(scene, enemy,
                 {.amount = 1.6 * a.burn * double(1 + 0.06f * level), .colour = FIRE});
    if ((a.burn_t -= dt) <= 0) a.burn = 0;
  }
  if (a.poison > 0) {
    // Poison goes by maximum health: four stacks on an enemy with 500 take 500 * 0.012 * 4 + 1 =
    // 25 each time.
    if (timer_fires(a.poison_damage_t, 0.6f, dt))
      hurt_enemy(scene, enemy,
                 {.amount = enemy.health.max() * 0.012 * a.poison + 1, .colour = POISON});
    if ((a.poison_t -= dt) <= 0) a.poison = 0;
  }
  // Only one tint shows at a time, burning before poison before slowness. It is set anew on each
  // update, so it clears itself once the last status ends.
  enemy.body.tint = a.burn > 0 ? BURNING : a.poison > 0 ? POISONED : a.slow > 0 ? SLOWED : Colour();
}

}  // namespace older
