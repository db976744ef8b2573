/*
 * Draws creatures and books them in the save. The caller pays first and then calls pull(), which
 * rolls a rarity, picks a creature of the region near it, and records ownership, refund and
 * statistics before it returns.
 */
#include "older/menu/pulls.h"

#include "content/species.h"
#include "engine/random.h"
#include "progress/collection.h"
#include "progress/save.h"

namespace older {

namespace {

int roll_rarity(Random& random) {
  // Takes the odds off the lot until it falls below zero. A lot of 75 leaves 35, then 5, then -13,
  // which gives rarity 3. The highest rarity gets what remains, 97 to 99.
  int lot = random.below(100), rarity = 1;
  while (rarity < RARITY_COUNT && (lot -= PULL_ODDS[size_t(rarity - 1)]) >= 0) ++rarity;
  return rarity;
}

// The nearest rarity of which the region has creatures.
const Species& draw_species(const std::vector<const Species*>& pool, int rarity, Random& random) {
  // Widens the distance until something matches, so the pool must not be empty. For a 5 in a
  // region that ends at 3, the distance reaches 2. Rarities equally far above and below are drawn
  // from together.
  std::vector<const Species*> nearest;
  for (int off = 0; nearest.empty(); ++off)
    for (const Species* species : pool)
      if (std::abs(species->rarity - rarity) == off) nearest.push_back(species);
  return *random.pick(nearest);
}

}  // namespace

bool pay_coins(int coins) {
  if (saved().coins < coins) return false;
  change_save().coins -= coins;
  return true;
}

bool pay_ticket() {
  if (saved().tickets < 1) return false;
  --change_save().tickets;
  return true;
}

std::vector<PullResult> pull(int region, int count, Random& random) {
  const std::vector<const Species*> pool = region_pool(region);
  Save& save = change_save();
  std::vector<PullResult> results;
  for (int i = 0; i < count; ++i) {
    const Species& species = draw_species(pool, roll_rarity(random), random);
    const bool shiny = species.has_shiny && random.below(SHINY_ONE_IN) == 0;
    // Ownership is asked before add_owned(), once per draw, so a second copy within the same ten
    // already counts as a duplicate. The rarity is the creature's, which may differ from the one
    // rolled.
    PullResult result{.species = species.number,
                      .is_new = !owns(species.number),
                      .shiny = shiny,
                      .rarity = species.rarity};
    if (!result.is_new && !shiny) result.refund = PULL_REFUNDS[size_t(species.rarity - 1)];
    add_owned(species.number, shiny);
    save.coins += result.refund;
    results.push_back(result);
  }
  save.stats[Stat::pulls] += count;
  return results;
}

}  // namespace older
