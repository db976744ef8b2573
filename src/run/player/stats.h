#pragma once

// Stats of the player's creature: speed, attack, cooldowns and so on, from its species, permanent
// upgrades, boosts, held items and ability. They are computed on each call.

#include <array>
#include <vector>

#include "content/abilities.h"
#include "content/boosts.h"
#include "content/enum_array.h"
#include "content/held_items.h"
#include "content/pacts.h"
#include "progress/upgrades.h"
#include "run/health.h"
#include "run/player/altar_gifts.h"
#include "run/run.h"

struct PlayerMove;
struct Species;

struct Build {
  Perks perks;  // permanent upgrades of the species that started the run
  EnumArray<Boost, int, BOOST_COUNT> boosts{};
  EnumArray<SmallBonus, float, SMALL_BONUS_COUNT> small_bonuses{};  // the sum of each kind
  std::array<HeldItem, 3> items{HeldItem::none, HeldItem::none, HeldItem::none};
  std::vector<Pact> pacts;    // of the tower: they last until the climb ends
  int kills_before_reap = 0;  // enemies defeated before the last pact that counts them
  AltarGifts altar_gifts;
};

void begin_build(Run& run);
void raise_boost(Run& run, Boost boost);
void add_small_bonus(Run& run, SmallBonus bonus);
void add_item_slots(Run& run, int places);               // adds slots for held items
void take_item(Run& run, HeldItem item, int place = 0);  // replaces the item in this slot

int boost_level(const Run& run, Boost boost);
// The first held item with this effect; null if there is none.
const HeldItemRow* item_with(const Run& run, float ItemEffects::*effect);
const HeldItemRow* item_with(const Run& run, bool ItemEffects::*effect);
float items_factor(const Run& run, float ItemEffects::*factor);  // the product of all held items
const AbilityEffects& ability_fx(const Run& run);
// Some items only work for certain species.
bool item_works(const Run& run, HeldItem item);
// Calls act(row.fx) for each held item that works.
template <class Do>
void each_item(const Run& run, Do act) {
  for (HeldItem item : run.build->items)
    if (item_works(run, item)) act(row_of(item).fx);
}
// The health with which a species starts this run.
Health fresh_health(const Run& run, const Species& species);

float attack_power(const Run& run);         // factor on all damage
float base_attack_power(const Run& run);    // … at the start of the run
float walking_speed(const Run& run);        // pixels a second
float speed_here(const Run& run);           // … damped where the interior asks for it
float cooldown_factor(const Run& run);      // on the cooldowns of moves
float own_cooldown_factor(const Run& run);  // … without the one that holds for everybody
float damage_reduction(const Run& run);     // share of damage avoided
float regen(const Run& run);                // health a second
float magnet(const Run& run);               // distance from which pickups fly to the player
float xp_factor(const Run& run);
float size_factor(const Run& run);  // of bullets, orbs and areas

int extra_bullets(const Run& run);
int extra_pierce(const Run& run);     // enemies that a bullet passes through
float status_factor(const Run& run);  // on the chance and duration of statuses
float crit_chance(const Run& run);
float crit_damage(const Run& run);  // factor on the damage of critical hits
float life_steal(const Run& run);   // share of damage that heals
float double_strike_chance(const Run& run);
float coin_boost(const Run& run);  // factor on the coins at the end

// A number of a move including the run's bonuses, except for damage and cooldown: `attack_power`
// and `cooldown_factor` are applied later, once for each hit. `burn` doesn't include its chance.
float number(const Run& run, const PlayerMove& move, Num which);
