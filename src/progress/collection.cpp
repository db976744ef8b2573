/*
 * Answers from the save's `owned` map which creatures the player can use, and derives the
 * selection, the team and the co-op partner from it. Ownership is judged together with `can_play`,
 * so that callers get species that exist and have sprites. The arrival number given by `add_owned`
 * decides the order of `owned_species`, and through it the fallback selection and the filling of
 * the team.
 */
#include "progress/collection.h"

#include <algorithm>

#include "content/roles.h"
#include "content/species.h"
#include "engine/contains.h"
#include "progress/save.h"

namespace {

bool can_play(int species) {
  const Species* found = find_species(species);
  return found && found->painted;
}

}  // namespace

// The default species has to be a known one, because the pointer found for it is dereferenced
// unchecked.
const Species& playable_species(int species) {
  return *find_species(can_play(species) ? species : roles().default_species);
}

void select_owned_species() {
  if (owns(saved().selected)) return;
  // With nothing playable owned the selection stays as it is, and `selected_species` then falls
  // back on the default species.
  if (std::vector<int> owned = owned_species(); !owned.empty())
    change_save().selected = owned.front();
}

const Species& selected_species() {
  return playable_species(saved().selected);
}

bool owns(int species) {
  return saved().owned.contains(species) && can_play(species);
}

int owned_count() {
  const auto& owned = saved().owned;
  return int(
      std::count_if(owned.begin(), owned.end(), [](auto& entry) { return can_play(entry.first); }));
}

std::vector<int> owned_species() {
  const auto& owned = saved().owned;
  std::vector<int> all;
  for (auto& [species, entry] : owned)
    if (can_play(species)) all.push_back(species);
  // The file is sorted by text, with 10 before 2.
  auto turn = [&](int species) {
    // The text only decides between entries with the same arrival.
    return std::pair(owned.at(species).arrival, std::to_string(species));
  };
  std::sort(all.begin(), all.end(), [&](int a, int b) { return turn(a) < turn(b); });
  return all;
}

void add_owned(int species, bool shiny) {
  Save& save = change_save();
  // An existing entry is left alone and gets a copy more. A new one takes the size of the map
  // after the insertion: 1 for the first creature, 2 for the second.
  auto [entry, is_new] = save.owned.try_emplace(species);
  if (is_new)
    entry->second.arrival = int(save.owned.size());
  else
    ++entry->second.copies;
  // A plain copy never clears the shiny flag, while the statistic rises with each shiny one,
  // repeats included.
  if (!shiny) return;
  entry->second.shiny = true;
  ++save.stats[Stat::shinies];
}

bool shows_shiny(const Species& species) {
  auto owned = saved().owned.find(species.number);
  return saved().shiny_on && owned != saved().owned.end() && owned->second.shiny;
}

std::vector<int> team_list() {
  std::vector<int> team;
  auto take = [&](const std::vector<int>& from) {
    for (int species : from)
      if (team.size() < TEAM_SIZE && !contains(team, species) && owns(species))
        team.push_back(species);
  };
  take(saved().team);
  // Keeps the team from being empty: if none of the chosen species is owned, the creature for the
  // next run leads it, owned or not.
  if (team.empty()) team.push_back(selected_species().number);
  take(owned_species());
  return team;
}

int coop_partner(int player) {
  // The chosen partner may be of the player's own species.
  if (can_play(saved().partner_species)) return saved().partner_species;
  // For player 4 and a team of 4, 7 and 9 this gives 7.
  for (int number : team_list())
    if (number != player) return number;
  for (int number : roles().coop_partners)
    if (number != player) return number;
  return player;
}
