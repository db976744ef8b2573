/*
 * Derives the profile's types and medals from the collection, and writes the player's choices to
 * the save. The favourite type falls back from the stored choice to the most frequent owned type,
 * then to the selected creature's first type.
 */
#include "progress/profile.h"

#include <algorithm>

#include "content/enum_array.h"
#include "content/species.h"
#include "engine/utf8.h"
#include "progress/collection.h"
#include "progress/save.h"
#include "progress/super_moves.h"

namespace {

// The remainder of a negative number is negative in C++, hence the second one: from place 0, one
// step back among 18 gives 17. The count must not be 0.
size_t turned(size_t place, int steps, size_t count) {
  const int n = int(count);
  return size_t(((int(place) + steps) % n + n) % n);
}

}  // namespace

int type_medals() {
  return int(std::ranges::count_if(GOAL_TYPES, super_move_unlocked));
}

std::vector<OwnedType> owned_types() {
  EnumArray<Type, int, TYPE_COUNT + 1> counts;
  for (int species : owned_species())
    for (Type type : find_species(species)->types) ++counts[type];
  std::vector<OwnedType> types;
  for (Type type : GOAL_TYPES)
    if (counts[type] > 0) types.push_back({type, counts[type]});
  // A stable sort keeps types with equal counts in the order of GOAL_TYPES.
  std::ranges::stable_sort(types, std::greater(), &OwnedType::count);
  return types;
}

Type favourite_type() {
  if (std::optional<Type> chosen = find_type(saved().favourite_type)) return *chosen;
  const std::vector<OwnedType> types = owned_types();
  return types.empty() ? selected_species().types[0] : types[0].type;
}

void change_favourite_type(int steps) {
  const auto now = std::ranges::find(GOAL_TYPES, favourite_type());
  const size_t next = turned(size_t(now - GOAL_TYPES.begin()), steps, GOAL_TYPES.size());
  // Stepping from a type that was only derived stores the result as a fixed choice.
  change_save().favourite_type = id_of(GOAL_TYPES[next]);
}

void set_nick(std::string_view nick) {
  // Trimmed again after the cut, which may leave a space at the end.
  change_save().nickname = trimmed(first_letters(trimmed(nick), MAX_NICK_LENGTH));
}

void set_card_species(int slot, int species) {
  change_save().card_species.at(size_t(slot)) = species;
}

void change_selected_creature(int steps) {
  std::vector<int> owned = owned_species();
  if (owned.empty()) return;
  std::ranges::sort(owned);
  const auto now = std::ranges::find(owned, saved().selected);
  // If the selected creature isn't owned, steps start before the first creature.
  const int place = now == owned.end() ? -1 : int(now - owned.begin());
  // From place -1, one step forward reaches index 0.
  change_save().selected = owned[turned(0, place + steps, owned.size())];
}
