/*
 * Determines which boss waits on a floor of the tower and how strong it is. The choice depends on
 * the floor number and the bosses below, not on the run, so floor_boss works its way up from the
 * first floor at each call. Strength comes from formulas over the floor number alone, except for
 * the experience.
 */
#include "run/tower/floor_boss.h"

#include <algorithm>
#include <cmath>

#include "content/roles.h"
#include "content/species.h"
#include "engine/contains.h"
#include "engine/random.h"
#include "run/enemies/roster.h"
#include "stage/creature.h"

namespace {

constexpr int LEGEND_INTERVAL = 5;   // floors
constexpr int RIFT_BOSS_FLOOR = 25;  // where the boss of the last rift waits
constexpr float EXPERIENCE_FACTOR = 1.25f;

// Null on floors without a fixed boss, and also when that boss can't be shown, so that the floor
// falls back to a draw.
const Species* resident(int floor) {
  int number = floor == RIFT_BOSS_FLOOR ? roles().rift_finale
               : floor == TOWER_FLOORS  ? roles().judge
                                        : 0;
  const Species* species = find_species(number);
  return species && species->painted && !is_unavailable(*species) ? species : nullptr;
}

// Legendary ones stand on one floor only, and nobody on two in a row.
const Species& draw_boss(int floor, const std::vector<const Species*>& below) {
  if (const Species* species = resident(floor)) return *species;
  auto is_taken = [&](const Species& one) {
    return one.number == roles().rift_finale || one.number == roles().judge ||
           (one.legendary ? contains(below, &one) : !below.empty() && below.back() == &one);
  };
  constexpr int MAX_DRAWS = 20;
  // Seeded by the floor alone, which makes the draws repeatable.
  Random chance(uint64_t(7919 * floor + 31));
  // Every fifth floor asks for legendary candidates. The limit rises with the floor, 490 on floor
  // 10, and stays at 640 from floor 24.
  std::vector<const Species*> pool =
      boss_candidates(floor % LEGEND_INTERVAL == 0, std::min(640, 380 + 11 * floor));
  const Species* drawn = chance.pick(pool);
  // The number of draws is bounded because a small pool may hold nothing but taken ones; then the
  // last draw stands.
  for (int i = 1; i < MAX_DRAWS && is_taken(*drawn); ++i) drawn = chance.pick(pool);
  // Availability is checked only after the draw, so missing sprites don't change the boss for
  // players who have them.
  if (!is_unavailable(*drawn)) return *drawn;
  pool = available(pool);
  return *chance.pick(pool);
}

// It grows fast at first, then ever more slowly.
double health(int floor) {
  // Growth counts only within its own range of floors. On floor 20 the first factor applies 14
  // times, the second 5 times and the third not at all.
  auto grown = [floor](double each, int from, int to) {
    return std::pow(each, std::clamp(floor, from, to) - from);
  };
  // The last factor rises from 1.8 on floor 5 to 5 on floor 30. Floor 1 gives 900 * 1.8 = 1620.
  double usual = 900 * grown(1.2, 1, 15) * grown(1.07, 15, 30) * grown(1.035, 30, TOWER_FLOORS) *
                 (1.8 + 3.2 * std::clamp((floor - 5) / 25.0, 0.0, 1.0));
  if (floor < TOWER_FLOORS) return usual;
  const double factor = double(BOSS_HEALTH_FACTOR);
  // Rounded so that it is whole once multiplied by the factor. The recursion ends there, as that
  // floor lies below the top one.
  const double rift_boss = std::round(factor * health(RIFT_BOSS_FLOOR)) / factor;
  return (usual + rift_boss) * 1.25;
}

}  // namespace

// The floor must be at least 1, or the list stays empty and has no last element.
const Species& floor_boss(int floor) {
  std::vector<const Species*> bosses;  // from the first floor on
  for (int i = 1; i <= floor; ++i) bosses.push_back(&draw_boss(i, bosses));
  return *bosses.back();
}

EnemyDef floor_boss_def(const Species& species, int floor, float level_experience) {
  BossSlot strength{};
  strength.health = float(health(floor));
  // Floor 1 gives 30.5, floor 20 gives 116, and from floor 21 the cap holds.
  strength.damage = std::min(120.f, 26 + 4.5f * float(floor));
  strength.experience = EXPERIENCE_FACTOR * level_experience;
  EnemyDef def = boss_of(species, strength);
  def.rallies = floor == TOWER_FLOORS;
  return def;
}
