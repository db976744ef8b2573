/*
 * Decides from the statistics in the save which super moves are unlocked, and which one a creature
 * takes into its next run.
 */
#include "progress/crest.h"

#include "content/species.h"
#include "progress/collection.h"
#include "progress/save.h"

bool crest_unlocked(Type type) {
  const Stats& stats = saved().stats;
  // A missing second type is `none` and must not unlock anything.
  return type != Type::none &&
         (stats[defeated_of(type)] >= CREST_KILLS || stats[owned_crystal_of(type)] >= 1);
}

std::vector<Type> crest_types(int species) {
  std::vector<Type> unlocked;
  for (Type type : playable_species(species).types)
    if (crest_unlocked(type)) unlocked.push_back(type);
  return unlocked;
}

Type crest_type_for(int species) {
  std::vector<Type> unlocked = crest_types(species);
  if (unlocked.empty()) return Type::none;
  // A saved choice counts only while it is among the unlocked types of this species; otherwise the
  // first unlocked one is taken.
  auto chosen = saved().super_move_types.find(species);
  if (chosen != saved().super_move_types.end())
    for (Type type : unlocked)
      if (id_of(type) == chosen->second) return type;
  return unlocked[0];
}
