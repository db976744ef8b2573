#pragma once

// Lifetime statistics, and other values that goals can depend on.

#include <cstdint>
#include <variant>

#include "content/modifiers.h"
#include "content/types.h"

// Their names are those in the file. Times are whole seconds, `...Min` whole minutes.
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
  coins_total,
  defeated_runs,  // always 0
  rifts,          // won
  dens,           // giant-form dens won: the first one unlocks the giant form
  // results of each mode
  dailyPlays,
  dailyBestMin,
  riftsRuns,
  riftsBest,
  typeRuns,
  typeBestMin,
  coopRuns,
  groupRuns,  // co-op runs of at least a minute
  towerRuns,
  towerBest,  // the highest floor cleared
  teamRuns,
  teamBestMin,
  rushRuns,
  rushBest,
  // the legendary creatures
  judged,        // judgment fights begun
  judgeTime,     // the longest of them
  judgeBosses,   // legendaries beaten in one of them
  quorathJudge,  // Quorath beaten there
  quorath,       // Quorath beaten on top of the tower
  kaltrosKills,
  tarvellKills,
  noctharKills,
  evolutions,
  missionsDone,
  // families: use the functions below
  first_best_with_modifiers,
  first_best_with = first_best_with_modifiers + MODIFIER_COUNT,
  first_defeated_of = first_best_with + MODIFIER_COUNT,
  first_owned_crystal_of = first_defeated_of + TYPE_COUNT,
  nothing = first_owned_crystal_of + TYPE_COUNT  // for a creature's missing second type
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
constexpr Stat owned_crystal_of(Type type) {
  return type == Type::none ? Stat::nothing : Stat(int(Stat::first_owned_crystal_of) + int(type));
}

// Other values that come from the save.
enum class Known : uint8_t {
  owned,  // species
  best_minutes,
  evolved_moves,  // different ones, as all below
  found_items,
  arenas,          // of rifts, won in
  survived_types,  // types with ten minutes survived among their enemies
  legends_beaten,  // in rifts
  legend_beaten    // a certain one
};
using Measure = std::variant<Stat, Known>;
