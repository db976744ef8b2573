#pragma once

// Ten-minute challenges: their goals and rules.

#include <span>
#include <string_view>

#include "content/enum_array.h"
#include "content/enum_set.h"
#include "content/types.h"
#include "engine/maths.h"

constexpr double CHALLENGE_SECONDS = 600;

enum class ChallengeLevel : uint8_t { easy, normal, hard, expert };
std::string_view name_of(ChallengeLevel level);  // to be translated
Colour colour_of(ChallengeLevel level);

enum class ChallengeGoal : uint8_t {
  survive,       // seconds
  survive_full,  // the same, for all ten minutes
  nodmg,         // seconds without damage, at a stretch
  kills,
  minutes_walked,  // different minutes in which the player walked
  dodges,
  surround,
  elites,
  bosses,
  crits,
  kills_status,  // of enemies with any status
  legend,
  burn_n,  // different enemies that were set on fire
  poison_n,
  freeze_n,
  para_n,
  infat_n,
  kinds,           // different statuses
  kills_cc,        // of enemies that couldn't act
  multi_status_n,  // enemies with two different statuses
  evolves,
  bonded,
  fused,
  kills_after_fusion,
  kills_proj,
  kills_melee,
  kills_aoe,
  kills_type,  // with moves of one type
  moves_20,    // moves with so many kills each
  types_10,    // types of moves, the same
  types_20,
  env_kills,
  upgrades,
  milestones,
  pierce3,  // attacks that hit three at once
  double_hits,
  lifesteal,
  coins,
  coins_end,
  loot,
  equipped,  // slots in use
  slot_buys,
  slots6,
  capsules,  // moves from the capsule machine
  new_move,
  compat_kills,
  moves_used,
  waves,
  outbreak_kills,
  boss_clean  // bosses beaten without taking damage
};
constexpr int CHALLENGE_GOAL_COUNT = int(ChallengeGoal::boss_clean) + 1;

struct Asked {
  ChallengeGoal goal;
  int target = 0;
  Type type = Type::none;  // of `kills_type`
};
// To be translated, then filled with the type, where there is one, and the number.
std::string_view text_of(ChallengeGoal goal);
bool is_time(ChallengeGoal goal);

enum class ChallengeRule : uint8_t {
  no_heal,
  frail,
  max_moves,  // two
  one_move,
  one_hp,
  no_walking,
  no_evo,
  no_fusion,
  no_upgrade,
  no_status,
  no_crit,
  coins_max
};
std::string_view text_of(ChallengeRule rule);  // to be translated, then filled with the most coins

struct Challenge {
  struct Terms {
    EnumSet<ChallengeRule> rules = {};
    int most_coins = 0;          // under `coins_max`
    bool gold = false;           // it pays a golden coin
    std::string_view need = {};  // what the game doesn't have yet: until then it is locked
  };
  int id;
  ChallengeLevel level;
  std::string_view title;  // to be translated
  Asked all[4];            // unused ones have no target
  Terms terms = {};

  std::span<const Asked> asks() const;
  bool is_locked() const { return !terms.need.empty(); }
};
std::span<const Challenge> all_challenges();
const Challenge* find_challenge(int id);

// The player's progress for every kind of goal.
struct ChallengeProgress : EnumArray<ChallengeGoal, double, CHALLENGE_GOAL_COUNT> {
  EnumArray<Type, int, TYPE_COUNT> kills_by_type{};

  double of(const Asked& asked) const;
  bool has(const Asked& asked) const { return of(asked) >= asked.target; }
};
bool is_won(const Challenge& challenge, const ChallengeProgress& progress);
