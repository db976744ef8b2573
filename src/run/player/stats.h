#pragma once

// What the player's creature is worth just now: its own strength, permanent upgrades, boosts of the
// run, held items and its ability, worked out whenever someone asks.

#include <array>

#include "content/abilities.h"
#include "content/boosts.h"
#include "content/enum_array.h"
#include "content/held_items.h"
#include "progress/upgrades.h"
#include "run/player/health.h"

struct PlayerMove;
struct Run;
struct Species;

// What a level brings that has no good card.
enum class SmallBonus : uint8_t { hp, atk, spd, cd };

struct Build {
  Perks perks;  // of the species that set out
  EnumArray<Boost, int, BOOST_COUNT> stat_lv{};
  EnumArray<SmallBonus, float, 4> small_bonuses{};  // all of each kind
  std::array<HeldItem, 3> items{HeldItem::none, HeldItem::none, HeldItem::none};
};

// act(row.fx) for each item that is held.
template <class Do>
void each_item(const Build& build, Do act) {
  for (HeldItem item : build.items)
    if (item != HeldItem::none) act(row_of(item).fx);
}

void begin_build(Run& run);
void raise_boost(Run& run, Boost boost);
void add_small_bonus(Run& run, SmallBonus bonus);
void widen_bag(Run& run, int places);                    // for held items
void take_item(Run& run, HeldItem item, int place = 0);  // instead of what was there

int lv(const Run& run, Boost boost);
// The first held item that has this effect; nothing when none has it.
const HeldItemRow* item_with(const Run& run, float ItemEffects::*effect);
const AbilityEffects& ability_fx(const Run& run);
// Some items do nothing while a creature plays that they weren't made for.
bool item_works(const Run& run, HeldItem item);
// As a species begins this run.
Health fresh_health(const Run& run, const Species& species);

float atk(const Run& run);         // factor on all damage
float base_atk(const Run& run);    // … as the run began
float spd(const Run& run);         // pixels a second
float cd_mul(const Run& run);      // factor on the cooldowns of moves
float cd_mul_raw(const Run& run);  // the same before the game's own factor
float reduction(const Run& run);   // share of damage that is spared
float regen(const Run& run);       // health a second
float magnet(const Run& run);      // pixels from which experience comes flying
float xp_mul(const Run& run);
float size_k(const Run& run);  // of bullets, orbs and areas

int mult_extra(const Run& run);    // bullets
int pierce_extra(const Run& run);  // enemies that a bullet passes through
float amp_k(const Run& run);       // chance and length of statuses
float lens_add(const Run& run);    // chance of a critical hit
float crit_p(const Run& run);      // the same with all that adds to it
float fang_pct(const Run& run);    // share of damage that heals
float edge_mul(const Run& run);    // damage of critical hits
float dstrike_p(const Run& run);   // chance to strike twice
float treasure_k(const Run& run);  // coins at the end

// A number of a move with all that the run adds to it. Damage and cooldown come as the move has
// them, for `atk` and `cd_mul` count once for each hit; `burn` comes without its chance.
float number(const Run& run, const PlayerMove& move, Num which);
