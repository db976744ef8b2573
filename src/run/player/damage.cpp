/*
 * Takes harm through dodging, damage factors, shield and health, then through the rescues, and
 * holds the ways to heal. hurt_player runs that path: what spend_shield lets through lowers the
 * health, and a fallen player is either saved by prevent_defeat or meets final_death. run.defence
 * keeps the shield, the revives left and the run times of the last uses, against which cooldowns
 * are measured. update_defence has to run regularly, because it counts down the invulnerability
 * set by `protect` and pays out stored healing.
 */
#include "run/player/damage.h"

#include <algorithm>

#include "content/enum_array.h"
#include "content/modifiers.h"
#include "content/species.h"
#include "engine/window.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "kit/sounds.h"
#include "progress/save.h"
#include "run/camera.h"
#include "run/challenge.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/strike.h"
#include "run/countdown.h"
#include "run/ending.h"
#include "run/floaters.h"
#include "run/judgment/judgment.h"
#include "run/modes.h"
#include "run/player/moves.h"
#include "run/player/pacts.h"
#include "run/player/partner.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/player/team.h"
#include "run/player/wares.h"
#include "run/powers/super_move.h"
#include "run/rules.h"
#include "run/run.h"
#include "run/world/visit.h"
#include "run/world/weather.h"
#include "stage/particles.h"

namespace {

constexpr float RESCUE_PROTECTION = 1.2f;  // seconds of invulnerability
constexpr float STORED_HEALING_SPEED = 4;  // health a second
constexpr Colour HEALED = MINT;
constexpr float MELEE_FACTOR = 0.75f;  // on damage while a melee move is active
// Also the floor for hits in modes that are for fun, where get_hit can't defeat the player.
constexpr double LAST_HEALTH = 1;      // after a rescue

float ability_factor(const Run& run, Type type, bool super) {
  const AbilityEffects& fx = ability_fx(run);
  return (fx.resist.has(type) ? fx.resist_factor : 1) * (super ? 1 - fx.se_taken : 1);
}

// Some abilities halve a hit now and then.
float spend_halving(Run& run, const Harm& harm) {
  const float cooldown = ability_fx(run).first_hit;
  double& last = run.defence->ability_halved;
  // Damage over time neither uses up the halving nor profits from it. A cooldown of 0 means that
  // there is no such ability.
  if (cooldown <= 0 || harm.tick || run.run_time - last <= cooldown) return 1;
  last = run.run_time;
  return 0.5f;
}

// One half of a fused move is enough.
bool is_melee(const PlayerMove& move) {
  if (move.parts[0]) return is_melee(*move.parts[0]) || is_melee(*move.parts[1]);
  return row_of(move.id).kind == MoveKind::melee;
}

// One melee move in the active group is enough, and several don't add up: the factor is either
// 0.75 or 1.
float melee_factor(const Run& run) {
  for (const PlayerMove* move : active_group(run))
    if (is_melee(*move)) return MELEE_FACTOR;
  return 1;
}

// Returns the damage left after the shield.
float spend_shield(Run& run, float damage) {
  // A shield of 30 against 50 damage drops to 0 and lets 20 through; against 20 damage it keeps 10
  // and lets nothing through.
  float taken = std::min(run.defence->shield, damage);
  run.defence->shield -= taken;
  return damage - taken;
}

// Shows what saved the player.
void show_rescue(Run& run, std::string_view by, Colour colour, float reach, int size = LOUD_TEXT) {
  float_text(run, run.player->body.head(22), by, colour, size);
  run.particles->ring(run.player->body.at, 6, reach, colour, 0.5f);
}

void get_hit(Run& run, float damage) {
  Player& p = *run.player;
  p.health.hit(damage, mode_of(run).for_fun ? LAST_HEALTH : 0);
  p.body.flash = 0.6f;
  shake(run, 5);
  play(Sfx::hurt);
  if (saved().settings.vibration) vibrate(0.04f);
}

// Items that react to a hit.
void trigger_items(Run& run, bool super) {
  Player& p = *run.player;
  Defence& defence = *run.defence;
  if (auto* item = item_with(run, &ItemEffects::rage_t); item && super) {
    defence.rage_t = item->fx.rage_t;
    float_text(run, run.player->body.head(22), t(item->name), Colour(0xff8a5b), 20);
  }
  auto* berry = item_with(run, &ItemEffects::heal);
  if (!berry || p.health.share() >= berry->fx.heal_below) return;
  // The time is stored only when the item heals, so a hit that leaves enough health doesn't start
  // the wait.
  if (run.run_time - defence.item_healed <= berry->fx.heal_wait) return;
  defence.item_healed = run.run_time;
  heal_real(run, p.health.max() * berry->fx.heal);
  show_rescue(run, t(berry->name), Colour(0xffd83d), 80, 22);
}

// Survives with the last point of health, at most once in `wait` seconds.
bool survives(Run& run, float wait, double& last) {
  // A wait of 0 means that there is no such effect. `last` comes from the caller, so that the item
  // and the ability have separate cooldowns.
  if (wait <= 0 || run.run_time - last <= wait) return false;
  last = run.run_time;
  revive(run, LAST_HEALTH, RESCUE_PROTECTION);
  return true;
}

bool item_saves(Run& run) {
  auto* band = item_with(run, &ItemEffects::laststand);
  if (!band || !survives(run, band->fx.laststand, run.defence->item_saved)) return false;
  show_rescue(run, t(band->name), Colour(0xff9a3d), 70);
  return true;
}

bool ability_saves(Run& run) {
  if (!survives(run, ability_fx(run).laststand, run.defence->ability_saved)) return false;
  show_rescue(run, t(run.player->body.species->ability->name), Colour(0xc9b27a), 70);
  return true;
}

bool revives(Run& run) {
  constexpr float REACH = 260;
  if (run.defence->revives <= 0) return false;
  --run.defence->revives;
  revive(run, run.player->health.max(), REVIVE_PROTECTION);
  shake(run, 6);
  play(Sfx::legend);
  show_rescue(run, t("¡Segunda oportunidad!"), PINK, REACH, 26);
  push_back(run, run.player->body.at, REACH, 500);
  return true;
}

// Everything that can prevent a defeat, in this order. It also applies in the judgment, where the
// player can't be defeated but a revive restores full health.
bool prevent_defeat(Run& run) {
  // `||` stops at the first one that helps, so a revive isn't spent while the item or the ability
  // still saves the player.
  return item_saves(run) || ability_saves(run) || revives(run) || next_takes_over(run) ||
         faint_inside(run) || enter_down(run);
}

bool try_to_avoid(Run& run, const Harm& harm) {
  if (harm.tick) return false;
  // `dodge` is only asked if invulnerability hasn't kept the hit off already.
  return (run.player->invuln > 0 && !harm.ignores_invulnerability) || dodge(run);
}

}  // namespace

void hurt_player(Run& run, Harm harm) {
  Player& p = *run.player;
  if (has_ended(run) || is_super_running(run) || has_fainted(run) || is_on_threshold(run) ||
      is_descending(run))
    return;
  // Has to come before try_to_avoid, because the partner has its own invulnerability timer, and
  // before the factors below, which are the player's.
  if (is_down(run)) return hurt_partner(run, harm);
  if (try_to_avoid(run, harm)) return;

  float match = type_factor(run.rules, harm.type, *p.body.species);
  bool super = effectiveness(match) == Effectiveness::super;
  float damage = harm.amount * match * weather_factor(run, harm.type) *
                 ability_factor(run, harm.type, super) * spend_halving(run, harm);
  if (!harm.ignores_reduction)
    damage *=
        (1 - damage_reduction(run)) * melee_factor(run) * pact_factor(run, &PactEffects::taken);
  run.defence->hitback_t = HITBACK_SECONDS;
  // The minimum applies before the shield, so even a strongly reduced hit costs a point of shield
  // or health.
  damage = spend_shield(run, std::max(1.f, damage));
  // Comes before the return for absorbed hits, so that those give an invulnerable moment too.
  if (!harm.tick) protect(run, HIT_PROTECTION);
  if (damage <= 0) {
    play(Sfx::hit);
    return float_text(run, run.player->body.head(4), t("Escudo"), SKY);
  }

  get_hit(run, damage);
  show_damage(run, p.body, damage, match);
  // Runs for a fatal hit as well, before the rescues.
  wares_after_harm(run);
  if (!p.health.fallen())
    trigger_items(run, super);
  else if (!prevent_defeat(run))
    final_death(run);
}

void show_damage(Run& run, const Creature& body, float damage, float match) {
  constexpr Colour PLAIN{0xff6b7a}, STRONG{0xff3048}, SLIGHT{0xc9a0a8};
  bool strong = effectiveness(match) == Effectiveness::super;
  Colour colour = strong ? STRONG : effectiveness(match) == Effectiveness::weak ? SLIGHT : PLAIN;
  float_number(run, body.head(4), double(damage), colour, strong ? 34 : LOUD_TEXT, '-');
  run.particles->burst(body.body(), STRONG, 10, 150);
}

void add_shield(Run& run, float health) {
  run.defence->shield += health;
}

void drop_shield(Run& run) {
  run.defence->shield = 0;
}

void protect(Run& run, float seconds) {
  // The longer time counts: the 0.45 seconds after a hit don't shorten the 2.5 after a revive.
  run.player->invuln = std::max(run.player->invuln, seconds);
}

double heal_real(Run& run, double amount) {
  return run.player->health.heal(amount);
}

void heal_shown(Run& run, double amount) {
  double gained = heal_real(run, amount);
  if (gained <= 0) return;
  const Creature& body = run.player->body;
  Vec2 at = body.at - Vec2{run.fx_rng.range(-10, 10), body.body_height};
  // Shows at least 1, however small the gain.
  float_number(run, at, std::max(1.0, gained), HEALED, 14, '+');
}

void revive(Run& run, double health, float safe) {
  run.player->health.begin(health, run.player->health.max());
  protect(run, safe);
}

void replace_health(Run& run, double share, double max) {
  run.player->health.begin(share * max, max);
}

void raise_max_health(Run& run, double by) {
  // Under this rule both the maximum and the current health stay as they are.
  if (!has_rule(run, ChallengeRule::one_hp)) run.player->health.raise_max(by);
}

void lower_max_health(Run& run, double by) {
  run.player->health.lower_max(by);
}

void heal_share(Run& run, double share) {
  constexpr Colour HEALTH = GREEN;
  play(Sfx::heal);
  heal_real(run, run.player->health.max() * healing_share(run, share));
  float_text(run, run.player->body.head(4), t("+PS"), HEALTH);
}

void store_healing(Run& run, float amount, float most) {
  if (amount > 0)
    run.defence->stored_healing = std::min(most, run.defence->stored_healing + amount);
}

void sacrifice(Run& run, float share) {
  Health& health = run.player->health;
  // With a maximum of 60 a share of 0.1 costs 6 points; with a maximum of 5 it would be half a
  // point, which is raised to 1. The last argument is the health that must remain.
  health.hit(std::max(1.0, health.max() * double(share)), 1);
}

double chip_health(Run& run, double damage) {
  if (is_super_running(run)) return 0;
  Health& health = run.player->health;
  // All or nothing: with 5 health, 3 damage is dealt and leaves 2, but 4 isn't dealt at all.
  return health.hp() > damage + 1 ? health.hit(damage) : 0;
}

float type_factor(const Rules& rules, Type attacking, const Species& defending) {
  auto factor_of = [&](Match match) {
    return match == Match::strong    ? rules.strong_on_player
           : match == Match::weak    ? 0.6f
           : match == Match::useless ? 0.3f
                                     : 1;
  };
  float factor = 1;
  for (Type type : defending.types) factor *= factor_of(match(attacking, type));
  // The factors of two types multiply. Weak and useless give 0.6 * 0.3 = 0.18, which is raised to
  // 0.3, and two strong ones are held to strongest_on_player.
  return std::clamp(factor, 0.3f, rules.strongest_on_player);
}

void begin_defence(Run& run) {
  run.defence->revives = up_level(Upgrade::revive, run.setup.species);
}

void update_defence(Run& run, float dt) {
  Defence& defence = *run.defence;
  Player& p = *run.player;
  count_down(defence.hitback_t, dt);
  count_down(defence.rage_t, dt);
  count_down(p.invuln, dt);
  // At most 4 points a second, so 0.2 in a frame of 0.05 seconds. The store shrinks by this amount
  // even if the player is at full health and gains nothing.
  float healing = std::min(defence.stored_healing, STORED_HEALING_SPEED * dt);
  defence.stored_healing -= healing;
  heal_real(run, double(healing));
}
