/*
 * Works out the player's current numbers from the species, perks, boosts, held items, buffs,
 * powers and other influences of the run. Results aren't cached: a call reads the present state,
 * so a change shows at the next one. Maximum health is the exception: fresh_health sets it at the
 * start and later gains go through raise_max_health. Many functions reach the species through
 * run.player->body, so begin_player has to set that first, and begin_build has to run before it,
 * because fresh_health reads the perks.
 */
#include "run/player/stats.h"

#include <algorithm>
#include <cmath>

#include "content/enum_array.h"
#include "content/modifiers.h"
#include "content/roles.h"
#include "content/species.h"
#include "engine/contains.h"
#include "progress/tower.h"
#include "run/challenge.h"
#include "run/modes.h"
#include "run/player/damage.h"
#include "run/player/moves.h"
#include "run/player/pacts.h"
#include "run/player/player.h"
#include "run/player/wares.h"
#include "run/powers/giant.h"
#include "run/results/deeds.h"
#include "run/rules.h"
#include "run/run.h"
#include "run/world/finds.h"
#include "run/world/visit.h"
#include "run/world/weather.h"

namespace {

constexpr float BASE_MAGNET = 78;
constexpr float MAX_REDUCTION = 0.8f, MAX_BOOST_REDUCTION = 0.7f;
constexpr float MAX_CRIT_CHANCE = 0.95f;
constexpr float MAX_BULLETS = 16;

// The first working item in the order of the list decides. Comparing with 0 serves both overloads
// of item_with: a bool counts as 0 or 1, and a float of 0 means that the item lacks the effect.
template <class Effect>
const HeldItemRow* find_item_with(const Run& run, Effect ItemEffects::*effect) {
  for (HeldItem item : run.build->items)
    if (item_works(run, item) && row_of(item).fx.*effect > 0) return &row_of(item);
  return nullptr;
}

float items_sum(const Run& run, float ItemEffects::*share) {
  float sum = 0;
  each_item(run, [&](const ItemEffects& fx) { sum += fx.*share; });
  return sum;
}

float buffed(const Run& run, Buff buff) {
  const BuffStacks& stacks = run.player->buffs[buff];
  // Stacks add up: three of 0.1 give 0.3. When all have run out the old amount is still there, but
  // the count of 0 cancels it.
  return float(stacks.left.size()) * stacks.amount;
}

float boost_worth(const Run& run, Boost boost) {
  return worth_of(boost, boost_level(run, boost));
}

// For boosts whose levels multiply.
float boost_factor(const Run& run, Boost boost) {
  // With 0.1 for each level, level 3 gives 1.1 * 1.1 * 1.1 = 1.331, and level 0 gives 1.
  return std::pow(1 + row_of(boost).each, float(boost_level(run, boost)));
}

// How the reach of a move grows with the size factor.
float reach_factor(const Run& run, const Move& move) {
  using enum MoveKind;
  switch (move.kind) {
    case orbit:
      // Takes half of the growth: a size factor of 1.4 gives 1.2.
      return 1 + (size_factor(run) - 1) / 2;
    case projectile:
    case nova:
    case buff:
    case turret:
      return 1;
    default:
      return size_factor(run);
  }
}

float radius_factor(const Run& run, const Move& move) {
  float factor = reach_factor(run, move);
  each_item(run, [&](const ItemEffects& fx) {
    factor *= fx.radius * (fx.of == move.type ? fx.type_radius : 1);
  });
  return factor;
}

float momentum(const Run& run) {
  const AbilityEffects& fx = ability_fx(run);
  // An integer division, so a step that has only been started adds nothing yet.
  int earned = times(run, Deed::creature_felled) / MOMENTUM_KILLS;
  return std::min(fx.momentum_cap, fx.momentum * float(earned));
}

float small_bonus(const Run& run, SmallBonus bonus) {
  return run.build->small_bonuses[bonus];
}

bool is_any(MoveKind kind, std::initializer_list<MoveKind> kinds) {
  return contains(kinds, kind);
}

}  // namespace

void begin_build(Run& run) {
  // The perks are replaced, not added to, so relics don't pile up if this runs again. Five relics
  // give 30 more health and 1.1 times the attack.
  Perks& perks = run.build->perks = ::perks(run.setup.species);
  if (!mode_of(run).relics) return;
  int relics = tower_relics();
  perks.hp += 6 * relics;
  perks.atk *= 1 + 0.02f * float(relics);
}

void raise_boost(Run& run, Boost boost) {
  const double each = double(row_of(boost).each);
  ++run.build->boosts[boost];
  // Other boosts are looked up by level whenever a stat is computed. These two act at once,
  // because health is stored and wouldn't notice a new level.
  if (boost == Boost::hp) raise_max_health(run, each);
  if (boost == Boost::heal) heal_real(run, run.player->health.max() * each);
}

void add_small_bonus(Run& run, SmallBonus bonus) {
  constexpr float MAX_COOLDOWN_BONUS = 0.4f;
  const float each = row_of(bonus).each;
  float& all = run.build->small_bonuses[bonus];
  all += each;
  // Keeps the factor 1 - bonus in own_cooldown_factor from falling below 0.6.
  if (bonus == SmallBonus::cd) all = std::min(all, MAX_COOLDOWN_BONUS);
  if (bonus == SmallBonus::hp) raise_max_health(run, double(each));
}

void add_item_slots(Run& run, int places) {
  int& there = run.build->perks.items;
  // Sets a minimum instead of adding: asking for 2 places when there are 3 leaves 3.
  there = std::max(there, places);
}

void take_item(Run& run, HeldItem item, int place) {
  run.build->items[size_t(place)] = item;
  happened(run, Deed::item_taken, {.item = item});
}

int boost_level(const Run& run, Boost boost) {
  return run.build->boosts[boost];
}

const HeldItemRow* item_with(const Run& run, float ItemEffects::*effect) {
  return find_item_with(run, effect);
}

const HeldItemRow* item_with(const Run& run, bool ItemEffects::*effect) {
  return find_item_with(run, effect);
}

float items_factor(const Run& run, float ItemEffects::*factor) {
  float product = 1;
  each_item(run, [&](const ItemEffects& fx) { product *= fx.*factor; });
  return product;
}

const AbilityEffects& ability_fx(const Run& run) {
  return run.player->body.species->ability->fx;
}

bool item_works(const Run& run, HeldItem item) {
  auto family = row_of(item).family;
  // An item without a family works for any species; otherwise the species number has to be in that
  // family's list.
  return item != HeldItem::none &&
         (!family || contains(roles().*family, run.player->body.species->number));
}

Health fresh_health(const Run& run, const Species& species) {
  double hp = species.health + run.build->perks.hp;
  // Replaces the sum of species and perks, but still comes before the factor of the frail
  // modifier.
  if (has_rule(run, ChallengeRule::one_hp)) hp = 1;
  Health health;
  health.begin(has_mod(run, Modifier::frail)
                   ? std::round(hp * modifier_factor(run, &ModifierEffects::max_hp))
                   : hp);
  if (has_mod(run, Modifier::nohealing)) health.never_heal();
  return health;
}

float attack_power(const Run& run) {
  // These shares add up before they multiply: 0.1 and 0.2 give a factor of 1.3, not 1.32. The
  // other sources below are factors of their own.
  float more = ability_fx(run).dmg + momentum(run) +
               (run.defence->hitback_t > 0 ? ability_fx(run).hitback : 0);
  float rage = 1;
  // The timer alone isn't enough: if no working item has the effect any more, the factor stays 1.
  if (run.defence->rage_t > 0)
    if (auto* item = item_with(run, &ItemEffects::rage_t)) rage = item->fx.rage;
  return base_attack_power(run) * (has_power(run, Power::fury) ? 1.5f : 1) *
         boost_factor(run, Boost::atk) * (1 + buffed(run, Buff::atk)) *
         items_factor(run, &ItemEffects::dmg) * rage * (1 + more) *
         (1 + small_bonus(run, SmallBonus::atk)) * giant_factor(run) *
         pact_factor(run, &PactEffects::atk) * reap_factor(run);
}

float base_attack_power(const Run& run) {
  return run.player->body.species->attack * run.build->perks.atk;
}

float walking_speed(const Run& run) {
  if (has_rule(run, ChallengeRule::no_walking)) return 0;
  return run.player->body.species->speed * run.build->perks.spd *
         (has_power(run, Power::haste) ? 1.4f : 1) * boost_factor(run, Boost::spd) *
         (1 + buffed(run, Buff::spd)) * items_factor(run, &ItemEffects::spd) *
         float(modifier_factor(run, &ModifierEffects::spd)) *
         (1 + ability_fx(run).spd +
          (is_strong(run, ability_fx(run).spd_weather) ? ability_fx(run).weather_spd : 0)) *
         (1 + small_bonus(run, SmallBonus::spd)) * giant_factor(run) * ware_speed(run) *
         pact_factor(run, &PactEffects::spd);
}

float speed_here(const Run& run) {
  constexpr float DAMPED_FROM = 130, SHARE_ABOVE = 0.25f;
  float speed = walking_speed(run);
  bool damped = is_inside(run) && run.visit->interior->damps_speed;
  // A quarter of the speed above the limit remains: 200 becomes 130 + 70 * 0.25 = 147.5. So there
  // is no jump at the limit, and a faster creature stays faster.
  return damped && speed > DAMPED_FROM ? DAMPED_FROM + (speed - DAMPED_FROM) * SHARE_ABOVE : speed;
}

float cooldown_factor(const Run& run) {
  return run.rules.cooldown * own_cooldown_factor(run);
}

// Lower means faster attacks, so giant_factor divides here, while it multiplies attack and walking
// speed. The cooldown rule of the run is left out; cooldown_factor puts it on top.
float own_cooldown_factor(const Run& run) {
  return boost_factor(run, Boost::cd) * items_factor(run, &ItemEffects::cd) * run.build->perks.cd *
         (1 - ability_fx(run).cd) * (has_power(run, Power::frenzy) ? 0.65f : 1) *
         (1 - small_bonus(run, SmallBonus::cd)) / giant_factor(run) * ware_cooldown(run) *
         pact_factor(run, &PactEffects::cd);
}

float damage_reduction(const Run& run) {
  // The boost is capped by itself first, so that other sources still count: at 0.7 it can gain 0.1
  // more. With aegis, 0.7 + 0.4 ends at 0.8.
  float boost = std::min(MAX_BOOST_REDUCTION, boost_worth(run, Boost::def));
  return std::min(MAX_REDUCTION, boost + items_sum(run, &ItemEffects::taken) +
                                     run.build->perks.def + buffed(run, Buff::def) +
                                     ability_fx(run).taken + ware_damage_reduction(run) +
                                     (has_power(run, Power::aegis) ? 0.4f : 0) +
                                     (is_giant(run) ? GIANT_DAMAGE_REDUCTION : 0) +
                                     pact_sum(run, &PactEffects::def));
}

float regen(const Run& run) {
  // A share of maximum health, so this part grows with it. The sum is health per second, as
  // update_player multiplies it by dt.
  float share = items_sum(run, &ItemEffects::regen_share) + ability_fx(run).regen;
  return boost_worth(run, Boost::regen) + run.build->perks.regen + buffed(run, Buff::regen) +
         items_sum(run, &ItemEffects::regen) + float(run.player->health.max()) * share +
         pact_sum(run, &PactEffects::regen);
}

float magnet(const Run& run) {
  return BASE_MAGNET * boost_factor(run, Boost::magnet) * run.build->perks.magnet *
         (1 + ability_fx(run).magnet) * ware_magnet(run);
}

float xp_factor(const Run& run) {
  return boost_factor(run, Boost::xp) * items_factor(run, &ItemEffects::xp) *
         float(modifier_factor(run, &ModifierEffects::xp)) * run.build->perks.xp *
         (1 + ability_fx(run).xp) * ware_experience(run) * pact_factor(run, &PactEffects::xp);
}

float size_factor(const Run& run) {
  return run.build->perks.size * boost_factor(run, Boost::size) *
         items_factor(run, &ItemEffects::size) * ware_size(run);
}

int extra_bullets(const Run& run) {
  // Rounded, because a float can land just below a whole number, where a plain cast would lose
  // one.
  return int(std::lround(boost_worth(run, Boost::mult)));
}

int extra_pierce(const Run& run) {
  return int(std::lround(boost_worth(run, Boost::pierce)));
}

float status_factor(const Run& run) {
  return 1 + boost_worth(run, Boost::amp);
}

float crit_chance(const Run& run) {
  // The cap is below 1, so chance remains however many sources add up.
  return std::min(MAX_CRIT_CHANCE, run.build->perks.crit + boost_worth(run, Boost::lens) +
                                       ability_fx(run).crit + items_sum(run, &ItemEffects::crit));
}

float life_steal(const Run& run) {
  return boost_worth(run, Boost::fang);
}

float crit_damage(const Run& run) {
  return CRITICAL_DAMAGE + boost_worth(run, Boost::edge);
}

float double_strike_chance(const Run& run) {
  return boost_worth(run, Boost::double_strike);
}

float coin_boost(const Run& run) {
  return 1 + boost_worth(run, Boost::treasure);
}

float number(const Run& run, const PlayerMove& move, Num which) {
  using enum MoveKind;
  const Move& row = row_of(move.id);
  float value = move.numbers[which];
  switch (which) {
    case Num::knock:
      return knock_of(move.id, move.level, move.evolved, value);
    case Num::radius:
      // The radius depends on the kind and type of the move and on items, whereas size and width
      // take the plain size factor for all kinds.
      return value * radius_factor(run, row);
    case Num::size:
    case Num::width:
      return value * size_factor(run);
    case Num::count:
      if (!is_any(row.kind, {projectile, cone, boomerang})) return value;
      // A count of 3 with 2 extra gives 5. The cap also lowers a count that exceeds it without
      // extras.
      return std::min(MAX_BULLETS, value + float(extra_bullets(run)));
    case Num::pierce:
      // This list differs from the one for the count: a nova gains pierce but no bullets, a
      // boomerang bullets but no pierce.
      return is_any(row.kind, {projectile, cone, nova}) ? value + float(extra_pierce(run)) : value;
    default:
      return value;
  }
}
