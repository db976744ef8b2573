/*
 * Turns a move into a blow and resolves it against an enemy. blow_of gathers what depends on the
 * player, and strike_once multiplies in what depends on the target and the moment, deals the
 * damage, heals the player and leaves side effects on an enemy that survives. A shot reuses the
 * blow from its launch for each enemy it hits, while strike_all makes a new one per enemy, with
 * its own burn roll. Rolls that affect the fight use run.rng; the one that merely shows a healing
 * number uses run.fx_rng.
 */
#include "run/combat/strike.h"

#include "content/enum_array.h"
#include "content/species.h"
#include "kit/colours.h"
#include "kit/language.h"
#include "progress/save.h"
#include "run/challenge.h"
#include "run/combat/enemy_damage.h"
#include "run/combat/reach.h"
#include "run/events/secrets.h"
#include "run/floaters.h"
#include "run/moves/fused.h"
#include "run/player/altar_gifts.h"
#include "run/player/damage.h"
#include "run/player/player.h"
#include "run/player/stats.h"
#include "run/player/wares.h"
#include "run/run.h"
#include "run/world/weather.h"

namespace {

// From which type factor on a hit is called super, and below which it is called weak.
constexpr float SUPER_THRESHOLD = 1.05f, WEAK_THRESHOLD = 0.95f;
constexpr float STRONG_FACTOR = 1.6f, WEAK_FACTOR = 0.6f, USELESS_FACTOR = 0.3f;
constexpr float MIN_TYPE_FACTOR = 0.3f, MAX_TYPE_FACTOR = 2.4f;
constexpr float SLEEPING_FACTOR = 1.3f;
constexpr float PARALYSED_FACTOR = 1.35f;  // for electric hits
constexpr float SINGLE_TYPE_FACTOR = 1.2f;
constexpr float MAX_STATUS_CHANCE = 0.95f;
constexpr float HEALING_MOVE_DAMAGE = 14;  // of moves that otherwise only heal
constexpr Colour CRITICAL_COLOUR = AMBER, HEALING_COLOUR = MINT;

// Calls act(row.fx) for each held item that strengthens hits of this type.
template <class Do>
void each_item_of(const Run& run, Type type, Do act) {
  each_item(run, [&](const ItemEffects& fx) {
    if (fx.of == type) act(fx);
  });
}

bool suffers(const Enemy& enemy, Against state) {
  switch (state) {
    case Against::nobody:
      return false;
    case Against::burning:
      return enemy.ailments.burn > 0;
    case Against::poisoned:
      return enemy.ailments.poison > 0;
    case Against::suffering:
      return enemy.ailments.suffers();
    case Against::bosses:
      return enemy.boss;
  }
  return false;
}

float items_factor(const Run& run, const Enemy& enemy, Type type, Effectiveness effectiveness) {
  const Species& species = *run.player->body.species;
  float factor = 1;
  // Items multiply with each other: two with a type_dmg of 1.2 give 1.44. An item without a bonus
  // must therefore hold 1 in these fields, since 0 would wipe out the damage.
  each_item(run, [&](const ItemEffects& fx) {
    if (effectiveness == Effectiveness::super) factor *= fx.super_dmg;
    if (species.has(type)) factor *= fx.own_type;
  });
  each_item_of(run, type, [&](const ItemEffects& fx) {
    factor *= fx.type_dmg * (suffers(enemy, fx.against) ? fx.against_dmg : 1);
  });
  return factor;
}

// Ability bonuses are added to 1 before they multiply, so here 0 means no effect, unlike in the
// items' fields. An owntype of 0.2 and a boss_dmg of 0.5 together give 1.2 * 1.5 = 1.8.
float ability_factor(const Run& run, const Enemy& enemy, const Blow& blow,
                     Effectiveness effectiveness) {
  const AbilityEffects& fx = ability_fx(run);
  const Player& p = *run.player;
  float factor = 1;
  if (fx.pinch == blow.type && p.health.share() < double(PINCH_HEALTH)) factor *= 1 + fx.pinch_dmg;
  if (p.body.species->has(blow.type)) factor *= 1 + fx.owntype;
  if (fx.dmg_types.has(blow.type)) factor *= 1 + fx.type_dmg;
  if (fx.dmg_kinds.has(blow.kind)) factor *= 1 + fx.kind_dmg;
  if (enemy.boss) factor *= 1 + fx.boss_dmg;
  if (effectiveness == Effectiveness::weak) factor *= 1 + fx.tinted;
  return factor;
}

// Creatures with a single type have a bonus for moves of it.
bool has_single_type_bonus(const Run& run, Type type) {
  const Species& species = *run.player->body.species;
  // The second slot must be empty and the first must match. An ability with its own bonus for the
  // player's types switches this one off, so the two don't stack.
  return saved().settings.single_type_bonus && species.types == std::array{type, Type::none} &&
         ability_fx(run).owntype == 0;
}

// Returns a factor, 1 for a normal hit, but also shows the text and advances the challenge. It
// must run just once per hit.
float critical(Run& run, const Enemy& enemy) {
  if (!run.rng.chance(crit_chance(run))) return 1;
  float_text(run, enemy.head(36), t("¡Crítico!"), CRITICAL_COLOUR, 16);
  advance(run, ChallengeGoal::crits);
  return crit_damage(run);
}

// Adds the bonuses of altars, items and boosts to the side effects of a hit.
void boost_effects(Run& run, Blow& blow) {
  blow.effects.chance += altar_gift(run, blow.effects.status);
  blow.effects.slow *= 1 + altar_slowness(run);
  // Items treat each effect differently: push multiplies, the slow of the blow and of the items
  // compete and the strongest wins, and poison is only added to a blow that already poisons.
  each_item_of(run, blow.type, [&](const ItemEffects& fx) {
    blow.push *= fx.knock;
    blow.effects.slow = std::max(blow.effects.slow, fx.slow);
    if (blow.effects.poison > 0) blow.effects.poison += int(fx.poison);
  });
  float amp = status_factor(run);
  if (amp <= 1) return;
  // Capped so that a strengthened status can still fail: a chance of 0.8 with an amp of 1.5 would
  // be 1.2 and becomes 0.95.
  blow.effects.chance = std::min(MAX_STATUS_CHANCE, blow.effects.chance * amp);
  // Burn and poison are whole numbers, so the part of the amp above 1 becomes the chance of one
  // more: 30% at an amp of 1.3.
  if (blow.effects.burn > 0 && run.rng.chance(amp - 1)) ++blow.effects.burn;
  if (blow.effects.poison > 0 && run.rng.chance(amp - 1)) ++blow.effects.poison;
}

void steal_life(Run& run, float damage, Type type) {
  float share = life_steal(run);
  each_item_of(run, type, [&](const ItemEffects& fx) { share += fx.leech; });
  double gained = heal_real(run, double(damage * share));
  // Only the number is left to chance, to show about one in four heals of at least 1; the healing
  // has already happened. Using fx_rng keeps this from shifting the rolls of the fight.
  if (gained < 1 || !run.fx_rng.chance(0.25f)) return;
  const Creature& body = run.player->body;
  Vec2 at = body.at - Vec2{run.fx_rng.range(-8, 8), body.body_height + 8};
  float_number(run, at, gained, HEALING_COLOUR, 13, '+');
}

void apply_effects(Run& run, Enemy& enemy, const Blow& blow) {
  float amp = status_factor(run);
  if (blow.effects.status != Status::none && run.rng.chance(blow.effects.chance))
    afflict(run, enemy, blow.effects.status, amp);
  // Each item rolls on its own, so one hit can cause several statuses. The amp is applied to the
  // chance here because boost_effects only raised that of the blow itself.
  each_item_of(run, blow.type, [&](const ItemEffects& fx) {
    if (fx.status != Status::none && run.rng.chance(fx.status_chance * amp))
      afflict(run, enemy, fx.status, amp * fx.status_dur);
  });
  if (blow.effects.burn > 0) {
    add_burn(enemy, blow.effects.burn);
    note_status(run, enemy, Status::burn);
  }
  if (blow.effects.poison > 0) {
    add_poison(enemy, blow.effects.poison);
    note_status(run, enemy, Status::poison);
  }
  if (blow.effects.slow > 0) add_slow(enemy, blow.effects.slow);
}

// Takes the blow by value because it changes it. A shot passes the same blow for each enemy, and
// the bonuses would otherwise pile up from hit to hit.
void strike_once(Run& run, Enemy& enemy, Blow blow, Vec2 way, bool second) {
  // Noted before the damage, as it decides both the bonus and the waking further down. A move that
  // causes sleep gets no bonus and doesn't wake the enemy.
  bool sleeps = enemy.ailments.has(Status::sleep) && blow.effects.status != Status::sleep;
  if (sleeps) blow.damage *= SLEEPING_FACTOR;

  float types = type_factor(blow.type, enemy);
  Effectiveness how = effectiveness(types);
  // A blow of 20 against a sleeping enemy is 26 by now; a strong match makes it 26 * 1.6 = 41.6
  // before the other factors. Those factors need `how`, so the type comes first.
  float damage = blow.damage * types * items_factor(run, enemy, blow.type, how) *
                 ability_factor(run, enemy, blow, how) * weather_factor(run, blow.type) *
                 float(modifier_factor(run, &ModifierEffects::atk));
  if (blow.type == Type::electric && enemy.ailments.has(Status::para)) damage *= PARALYSED_FACTOR;
  if (has_single_type_bonus(run, blow.type)) damage *= SINGLE_TYPE_FACTOR;
  damage *= critical(run, enemy) * ware_damage(run, enemy) * spend_echo(run);
  enemy.struck = true;
  // Stores healing by the computed damage, even if the enemy has less health left than that.
  each_item(run,
            [&](const ItemEffects& fx) { store_healing(run, damage * fx.drain, fx.drain_cap); });

  // Must precede hurt_enemy, which takes the push that items may have raised here.
  boost_effects(run, blow);
  hurt_enemy(run, enemy,
             {.amount = double(damage),
              .move = blow.move,
              .colour = blow.colour,
              .way = way,
              .push = blow.push,
              .effectiveness = how});
  // Both go by the full force of the blow, whatever the enemy still had to lose.
  wares_after_hit(run, enemy, damage);
  steal_life(run, damage, blow.type);
  // A fallen enemy gets no second hit, no waking and no statuses.
  if (enemy.health.fallen()) return;

  // The second hit of a double strike is meant to be the harder one: it starts from the bonuses of
  // the first, and gets them all again.
  if (!second && run.rng.chance(double_strike_chance(run)))
    strike_once(run, enemy, blow, way, true);
  // Asked again because the second hit may have felled it. If not, that hit has already applied
  // its own effects, and those of the first follow.
  if (enemy.health.fallen()) return;
  // Wakes it before the new effects, so that a sleep caused by an item in this same hit isn't
  // ended at once.
  if (sleeps) wake_up(run, enemy);
  apply_effects(run, enemy, blow);
}

}  // namespace

Blow blow_of(Run& run, PlayerMove& move, float factor) {
  // A move with parts gets its blow from fused::blow, and none of the lines below apply to it.
  if (move.parts[0]) return fused::blow(run, move, factor);
  const Move& row = row_of(move.id);
  // A burn_chance of 0 means that the burn is certain, since the roll is then made against 1. How
  // strong it is, if at all, comes from the burn number.
  bool burns =
      run.rng.chance(move.numbers[Num::burn_chance] > 0 ? move.numbers[Num::burn_chance] : 1);
  float damage = move.numbers[Num::dmg] > 0 ? number(run, move, Num::dmg) : HEALING_MOVE_DAMAGE;
  // Damage and push include the bonuses from number(), while the side effects are the move's bare
  // values: theirs are added at each hit by boost_effects.
  return {.move = &move,
          .kind = row.kind,
          .type = row.type,
          .damage = damage * attack_power(run) * factor,
          .push = number(run, move, Num::knock),
          .effects = {.burn = burns ? int(move.numbers[Num::burn]) : 0,
                      .poison = int(move.numbers[Num::poison]),
                      .slow = move.numbers[Num::slow],
                      .status = row.status,
                      .chance = move.numbers[Num::status_chance]},
          .colour = colour_of(run, move)};
}

void strike(Run& run, Enemy& enemy, const Blow& blow, Vec2 way) {
  // Comes first, so that hitting a fallen enemy counts for no move and lights no lantern.
  if (enemy.health.fallen()) return;
  // The move may be null; the blow is then resolved in full, but without credit here.
  if (blow.move) {
    note_hit(run, *blow.move);
    // For attacks without an area, which leap from enemy to enemy. The others light them anyway.
    light_lanterns(run, disc(enemy.body.at, enemy.body.radius), *blow.move);
  }
  strike_once(run, enemy, blow, way, false);
}

void strike(Run& run, Enemy& enemy, PlayerMove& move, float factor, Vec2 way) {
  strike(run, enemy, blow_of(run, move, factor), way);
}

int strike_all(Run& run, const Area& area, PlayerMove& move, float factor, float share,
               Struck* seen) {
  int struck = 0;
  each_reached(run, area, move, share, [&](Enemy& enemy) {
    // Passing the same list over several calls lets a spreading wave hit each enemy once.
    if (seen && !seen->add(run.enemies->alive.handle(enemy))) return;
    // A strip pushes along its own direction, other shapes away from their centre.
    Vec2 way = area.shape == Area::strip ? from_angle(area.angle) : enemy.body.at - area.at;
    strike(run, enemy, move, factor, way);
    ++struck;
  });
  return struck;
}

float type_factor(Type attacking, const Enemy& enemy) {
  constexpr EnumArray<Match, float, 4> FACTORS =
      by_id<Match, float>({{Match::neutral, 1},
                           {Match::strong, STRONG_FACTOR},
                           {Match::weak, WEAK_FACTOR},
                           {Match::useless, USELESS_FACTOR}});
  float factor = 1;
  for (Type type : enemy.def.species->types) factor *= FACTORS[match(attacking, type)];
  // Two strong matches would give 1.6 * 1.6 = 2.56 and are held at 2.4; two useless ones would
  // give 0.09 and are raised to 0.3.
  return std::clamp(factor, MIN_TYPE_FACTOR, MAX_TYPE_FACTOR);
}

// The band around 1 absorbs opposite matches: strong and weak give 1.6 * 0.6 = 0.96, which counts
// as plain.
Effectiveness effectiveness(float factor) {
  return factor > SUPER_THRESHOLD  ? Effectiveness::super
         : factor < WEAK_THRESHOLD ? Effectiveness::weak
                                   : Effectiveness::plain;
}
