#pragma once

// Held items and their effects during a run.

#include <vector>

#include "content/statuses.h"
#include "content/types.h"

struct Roles;

// clang-format off
enum class HeldItem : uint8_t {
  tablescraps, lockedband, hastetoken, brinkband, drainchime, goldmedallion, studystone, painprism,
  sprintwrap, spikedhelm, eternalice, bulwarkcoat, critmonocle, exploitglove, reachprism, bigorb,
  typegem, mendberry, traptreads, stormvisor, backlashpact, leveltreat, calmcenser, sparkbauble,
  bonecudgel, ti_normal, ti_fire, ti_water, ti_electric, ti_grass, ti_ice, ti_fighting, ti_poison,
  ti_ground, ti_flying, ti_psychic, ti_rock, ti_ghost, ti_dragon, ti_dark, ti_steel, ti_fairy,
  mothdust, none
};
// clang-format on
constexpr int HELD_ITEMS = int(HeldItem::none);

enum class Against : uint8_t { nobody, burning, poisoned, suffering, bosses };

// Factors are 1 and shares 0 for what an item leaves alone.
struct ItemEffects {
  float dmg = 1, spd = 1, cd = 1, xp = 1;
  float coins = 1;                    // paid at the end of the run
  float radius = 1;                   // of moves
  float size = 1;                     // of bullets, orbs and areas
  float taken = 0;                    // less damage taken
  float crit = 0;                     // chance
  float regen = 0, regen_share = 0;   // health a second; share of the greatest health a second
  float super_dmg = 1, own_type = 1;  // super-effective hits; moves of the creature's types
  float cast_cost = 0;                // share of the greatest health for every cast
  float drain = 0, drain_cap = 0;     // share of damage that heals; most health a second
  float laststand = 0;                // seconds until a knock-out is survived again
  float heal = 0, heal_below = 0;     // share healed when a hit leaves less than this share …
  float heal_wait = 0;                // … at most once in so many seconds
  float rage = 1, rage_t = 0;         // damage for some seconds after a super-effective hit
  // Damage to enemies that touch the player: a base value, and more for every level.
  float thorns = 0, thorns_level = 0;
  float chill = 0, chill_t = 0;  // how much and how long it slows enemies that touch the player
  float levels = 0;              // levels gained at once; such an item takes no slot
  float spawn = 1, foe_hp = 1, foe_xp = 1;  // enemies: how often they come, their health, their xp
  float pickup = 1;                         // worth of coins on the map

  // The following only apply to hits or moves of the type `of`.
  float type_dmg = 1;
  float against_dmg = 1;  // also, on enemies with the status `against`
  float slow = 0;         // at least
  float poison = 0;       // more stacks when the hit poisons
  float knock = 1;
  float status_chance = 0;  // chance of `status`
  float status_dur = 1;     // on their duration, and on that of all charms
  float type_radius = 1, type_cd = 1;
  float leech = 0;  // share of damage that heals

  bool trap_proof = false, weather_proof = false;  // traps and weather do not hurt
  bool locks_slot = false;                         // the active slot cannot be changed
  Type of = Type::none;
  Against against = Against::nobody;
  Status status = Status::none;
};

constexpr float THORNS_PUSH = 80;

struct HeldItemRow {
  HeldItem item;
  std::string_view id, name;
  ItemEffects fx;
  std::string_view description;
  Type only_for = Type::none;  // offered to creatures of this type alone
  // Restricts it to these species: others aren't offered it, and get no effect.
  std::vector<int> Roles::*family = nullptr;
};
const HeldItemRow& row_of(HeldItem item);
HeldItem find_held_item(std::string_view id);  // for what comes from files; none when unknown
