#pragma once

// Passive abilities: each species has one, which changes its stats or how it is hit.

#include "content/moves.h"
#include "content/weather.h"

// Shares are fractions: 0.1 is 10%. The defaults mean no effect.
struct AbilityEffects {
  float dmg = 0, taken = 0, spd = 0, cd = 0;  // more damage; less taken, more speed, less cooldown
  float crit = 0, coin = 0, xp = 0, magnet = 0;
  float regen = 0;                       // share of the greatest health, every second
  float pinch_dmg = 0;                   // more damage of the type `pinch` when health is low
  float owntype = 0;                     // more damage with moves of the creature's types
  float type_dmg = 0;                    // … of the types `dmg_types`
  float kind_dmg = 0;                    // … of the kinds `dmg_kinds`
  float boss_dmg = 0;                    // … on bosses
  float tinted = 0;                      // … with hits that are not very effective
  float resist_factor = 1;               // factor on damage of the types `resist`
  float se_taken = 0;                    // less damage from super-effective hits
  float first_hit = 0;                   // seconds until a hit is halved again
  float laststand = 0;                   // seconds until a knock-out is survived again
  float momentum = 0, momentum_cap = 0;  // more damage for every `MOMENTUM_KILLS`, and the most
  float hitback = 0;                     // more damage for a while after being hit
  float contact_chance = 0;              // chance that an enemy touching the player gets `contact`
  float thorns = 0, thorns_level = 0;    // … takes damage: a base value, and more for every level
  float weather_spd = 0;                 // more speed while the weather `spd_weather` is strong

  bool trap_proof = false;     // traps do not hurt
  bool weather_proof = false;  // weather does not hurt
  Type pinch = Type::none;
  EnumSet<Type> dmg_types = {}, resist = {};
  EnumSet<MoveKind> dmg_kinds = {};
  Status contact = Status::none;
  EnumSet<Status> shrugs_off = {};  // immunity to these statuses of traps
  Weather spd_weather = Weather::none;
};

constexpr float PINCH_HEALTH = 0.4f;  // share of health below which `pinch` acts
constexpr int MOMENTUM_KILLS = 40;
constexpr float HITBACK_SECONDS = 4;

struct Ability {
  std::string_view id, name;
  Type type;  // under which it is listed
  AbilityEffects fx;
  std::string_view description;
};

constexpr int ABILITY_COUNT = 72;
extern const std::array<Ability, ABILITY_COUNT> ABILITIES;
// The last one is for species without an ability of their own, and for unknown ids.
const Ability& find_ability(std::string_view id);
