/*
 * Turns the level of an upgrade into a short text for the player. value() formats the total effect
 * of one given level, and upgrade_values() calls it for the current level and, below the last one,
 * for the next, then joins the two with an arrow.
 */
#include "menu/upgrade_values.h"

#include <cmath>

#include "content/species.h"
#include "engine/format.h"
#include "progress/collection.h"
#include "progress/move_choices.h"

namespace {

// The effect grows evenly with the level. With each at 0.25, level 2 gives more = 0.5 and percent
// = 50, so a speed of 200 reads 300 and an attack of 1.2 reads x1.80.
std::string value(Upgrade upgrade, const Species& species, int level) {
  const float more = row_of(upgrade).each * float(level);
  // Rounded, because a float product can end just below the whole number and a plain cast would
  // then show one percent less.
  const int percent = int(std::lround(more * 100));
  switch (upgrade) {
    case Upgrade::hp:
      return std::to_string(int(species.health) + int(more));
    case Upgrade::atk:
      return fill("x%.2f", species.attack * (1 + more));
    case Upgrade::spd:
      return std::to_string(int(species.speed * (1 + more)));
    case Upgrade::cd:
      return fill("%d%%", -percent);
    case Upgrade::regen:
      return fill("%.1f", more);
    case Upgrade::magnet:
    case Upgrade::xp:
    case Upgrade::coins:
    case Upgrade::size:
      return fill("+%d%%", percent);
    case Upgrade::def:
    case Upgrade::crit:
      return fill("%d%%", percent);
    case Upgrade::move_slot:
      return std::to_string(USUAL_SLOTS + level);
    case Upgrade::second_move:
    case Upgrade::bag:
      return std::to_string(1 + level);
    case Upgrade::large_bag:
      // Before its first level this shows the size that the bag upgrade gives. With bag at level 1
      // it reads 2, and the first level of large_bag makes it 3.
      return std::to_string(level ? 2 + level : 1 + up_level(Upgrade::bag, species.number));
    case Upgrade::reroll:
    case Upgrade::ban:
    case Upgrade::revive:
      return std::to_string(level);
    case Upgrade::start_move:
      break;
  }
  return "";
}

}  // namespace

std::string upgrade_values(Upgrade upgrade, int number) {
  const Species& species = playable_species(number);
  const int level = up_level(upgrade, number);
  std::string now = value(upgrade, species, level);
  // An empty text means that the upgrade has no number, so there is nothing to put an arrow
  // between. At the last level there is no next one to describe.
  if (now.empty() || level == row_of(upgrade).max) return now;
  return now + " → " + value(upgrade, species, level + 1);
}
