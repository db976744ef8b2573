#pragma once

// The capsule machine: a coin gives a new move, a golden coin two. They can then be used like all
// other moves: see `playable` in move_choices.h.
//
//   for (MoveId move : capsule_moves())     a disc each; its colour and name if it is `playable`
//   fill(t("… %d / %d"), capsules_drawn(), capsule_moves().size());
//   if (can_insert(CapsuleCoin::gold)) ...
//   std::vector<MoveId> won = insert_coin(CapsuleCoin::gold, random);

#include <cstdint>
#include <vector>

#include "content/move_id.h"

class Random;

enum class CapsuleCoin : uint8_t { common, gold };

// All moves in the machine: at Halloween only those of the types poison and ghost.
std::vector<MoveId> capsule_moves();
int capsules_drawn();       // of these
int capsules_ever_drawn();  // of all, whatever the season
int capsule_coins(CapsuleCoin coin);

bool can_insert(CapsuleCoin coin);
// Returns the new moves, which are already saved. Empty if no coin can be inserted. A golden coin
// for the last capsule gives one move.
std::vector<MoveId> insert_coin(CapsuleCoin coin, Random& random);
// The moves in a capsule that has not been opened before the player. They wait until that is said,
// also for the next start of the game.
std::vector<MoveId> unopened_capsule();
void capsule_was_opened();
