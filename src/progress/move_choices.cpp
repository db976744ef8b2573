/*
 * Filters the table of moves into pools for a creature, and keeps the player's choices in the save
 * by species number. Choices are stored as text ids and turned back into moves when read, so they
 * are checked against the current content each time. The start move depends on its pool and an
 * upgrade, and the pool for runs in turn leaves out the start move.
 */
#include "progress/move_choices.h"

#include <algorithm>

#include "content/moves.h"
#include "content/personality.h"
#include "content/roles.h"
#include "content/species.h"
#include "engine/contains.h"
#include "progress/collection.h"
#include "progress/save.h"

namespace {

template <class Test>
std::vector<MoveId> playable_moves(Test test) {
  std::vector<MoveId> pool;
  for (const Move& move : MOVES)
    if (playable(move.id) && test(move)) pool.push_back(move.id);
  return pool;
}

bool suits(const Move& move, const Species& species) {
  return move.type == Type::normal || species.has(move.type);
}

// Looks up without inserting, as the save is read-only here; a creature without an entry gets an
// empty value.
template <class T>
T kept(const ByNumber<T>& map, int species) {
  auto found = map.find(species);
  return found == map.end() ? T{} : found->second;
}

}  // namespace

bool playable(MoveId move) {
  return move.row() < BASE_MOVE_COUNT || contains(saved().capsule_moves, id_of(move));
}

MoveId natural_start_of(int species) {
  const Species& creature = playable_species(species);
  const Starter* starter = starter_of(creature.number);
  return starter ? starter->start : start_move(creature.types[0]);
}

MoveId start_move_of(int species) {
  MoveId chosen = find_move(kept(saved().start_moves, species));
  // The stored choice stays in the save even while it isn't allowed, and applies again once it is.
  bool allowed = chosen && up_level(Upgrade::start_move, species) &&
                 contains(start_move_pool(species), chosen);
  return allowed ? chosen : natural_start_of(species);
}

std::vector<MoveId> start_move_pool(int species) {
  const Species& creature = playable_species(species);
  bool any_type = creature.number == roles().any_start_move;
  return playable_moves([&](const Move& move) {
    // Buffs and moves with a `dream` number can't start, even for the creature that may use any
    // type.
    const bool fights_alone = move.kind != MoveKind::buff && move.numbers[Num::dream] == 0;
    return fights_alone && (any_type || suits(move, creature));
  });
}

void choose_start_move(int species, MoveId move) {
  Save& save = change_save();
  save.start_moves[species] = id_of(move);
  // A start move can't stay banned, so choosing it lifts its ban.
  std::erase(save.banned_moves[species], id_of(move));
}

std::vector<MoveId> move_pool(int species) {
  const Species& creature = playable_species(species);
  MoveId start = start_move_of(species);
  return playable_moves(
      [&](const Move& move) { return move.id != start && suits(move, creature); });
}

std::vector<MoveId> banned_moves(int species) {
  std::vector<MoveId> banned;
  for (const std::string& id : kept(saved().banned_moves, species))
    if (MoveId move = find_move(id)) banned.push_back(move);
  return banned;
}

bool toggle_ban(int species, MoveId move, int most) {
  std::vector<MoveId> banned = banned_moves(species);
  bool lift = contains(banned, move);
  // The maximum only limits new bans: with 2 of 2 banned, a third is refused but lifting one
  // works.
  if (!lift && int(banned.size()) >= most) return false;
  auto& ids = change_save().banned_moves[species];
  if (lift)
    std::erase(ids, id_of(move));
  else
    ids.emplace_back(id_of(move));
  return true;
}

std::array<MoveId, BOUND_SLOTS> bound_moves(int species) {
  std::array<std::string, BOUND_SLOTS> ids = kept(saved().bound_moves, species);
  std::array<MoveId, BOUND_SLOTS> bound;
  std::transform(ids.begin(), ids.end(), bound.begin(), find_move);
  return bound;
}

void bind_slot(int species, int slot, MoveId move) {
  auto& ids = change_save().bound_moves[species];
  // Frees the move's previous slot first, so a move is bound to one slot at most. Doing it after
  // the assignment would clear the new slot too. `slot` must be from 0 to BOUND_SLOTS - 1.
  if (move) std::replace(ids.begin(), ids.end(), std::string(id_of(move)), std::string());
  ids[size_t(slot)] = id_of(move);
}
