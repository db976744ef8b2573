#pragma once

// Lifetime statistics, and other values that goals can depend on.

#include <cstdint>
#include <variant>

#include "content/modifiers.h"
#include "content/types.h"

// Their names in the save are in progress/stats.cpp. Times are whole seconds, `..._minutes` whole
// minutes.
enum class Stat : uint8_t {
  runs,
  kills,
  best_time,
  best_level,
  bosses,
  chests,
  pulls,
  shinies,
  total_time,
  total_coins,
  defeated_runs,  // always 0 here; kept for other versions of the game
  rifts_won,
  dens_won,  // giant-form dens won: the first one unlocks the giant form
  // results of each mode
  daily_runs,
  daily_best_minutes,
  rifts_runs,
  rifts_best,
  type_runs,
  type_best_minutes,
  coop_runs,
  group_runs,  // co-op runs of at least a minute
  tower_runs,
  tower_best,  // the highest floor cleared
  team_runs,
  team_best_minutes,
  rush_runs,
  rush_best,
  // the legendary creatures
  judgments,               // judgment fights begun
  judgment_best_time,      // the longest of them
  judgment_best_kills,     // legendaries beaten in one of them
  quorath_judgment_kills,  // Quorath beaten there
  quorath_tower_kills,     // Quorath beaten on top of the tower
  kaltros_kills,
  tarvell_kills,
  nocthar_kills,
  evolutions,
  missions_done,
  // families: use the functions below
  first_best_with_modifiers,
  first_best_with = first_best_with_modifiers + MODIFIER_COUNT,
  first_defeated_of = first_best_with + MODIFIER_COUNT,
  first_super_move_crystal_of = first_defeated_of + TYPE_COUNT,
  nothing = first_super_move_crystal_of + TYPE_COUNT  // for a creature's missing second type
};
constexpr int STAT_COUNT = int(Stat::nothing) + 1;

// The longest run in minutes with at least `k` modifiers, from 1, and with a certain one.
constexpr Stat best_with_modifiers(int k) {
  return Stat(int(Stat::first_best_with_modifiers) + k - 1);
}
constexpr Stat best_with(Modifier modifier) {
  return Stat(int(Stat::first_best_with) + int(modifier));
}
// Creatures of a type defeated, and 1 once the crystal of its super move is owned.
constexpr Stat defeated_of(Type type) {
  return type == Type::none ? Stat::nothing : Stat(int(Stat::first_defeated_of) + int(type));
}
constexpr Stat super_move_crystal_of(Type type) {
  return type == Type::none ? Stat::nothing
                            : Stat(int(Stat::first_super_move_crystal_of) + int(type));
}

// Other values that come from the save.
enum class SavedCount : uint8_t {
  owned,  // species
  best_minutes,
  evolved_moves,  // different ones, as all below
  found_items,
  arenas,          // of rifts, won in
  survived_types,  // types with ten minutes survived among their enemies
  legends_beaten,  // in rifts
  legend_beaten    // a certain one
};
using Measure = std::variant<Stat, SavedCount>;
