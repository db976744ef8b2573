/*
 * Decides from the saved statistics which of a creature's types have their super move, and which
 * one it uses. Nothing is stored here, so each call reflects the current save.
 */
#include "progress/super_moves.h"

#include "content/species.h"
#include "progress/collection.h"
#include "progress/save.h"

bool super_move_unlocked(Type type) {
  const Stats& stats = saved().stats;
  return type != Type::none &&
         (stats[defeated_of(type)] >= SUPER_MOVE_KILLS || stats[super_move_crystal_of(type)] >= 1);
}

std::vector<Type> unlocked_super_moves(int species) {
  std::vector<Type> unlocked;
  for (Type type : playable_species(species).types)
    if (super_move_unlocked(type)) unlocked.push_back(type);
  return unlocked;
}

Type super_move_type_for(int species) {
  std::vector<Type> unlocked = unlocked_super_moves(species);
  if (unlocked.empty()) return Type::none;
  auto chosen = saved().super_move_types.find(species);
  // A saved choice counts only while its type is among the unlocked ones; otherwise the first
  // unlocked type is used.
  if (chosen != saved().super_move_types.end())
    for (Type type : unlocked)
      if (id_of(type) == chosen->second) return type;
  return unlocked[0];
}
