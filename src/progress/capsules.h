#pragma once

// The capsule machine: for a coin it gives a move that the player doesn't have yet, for a golden
// one two. From then on it is a move like any other: see `playable` in move_choices.h.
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

// All that the machine holds: at Halloween only the moves of poison and ghosts.
std::vector<MoveId> capsule_moves();
int capsules_drawn();       // of these
int capsules_ever_drawn();  // of all, whatever the season
int capsule_coins(CapsuleCoin coin);

bool can_insert(CapsuleCoin coin);
// What came out, in the order drawn; it stands in the save already. Nothing when it can't be
// inserted. A golden coin for the last capsule gives one move.
std::vector<MoveId> insert_coin(CapsuleCoin coin, Random& random);
// The moves in a capsule that has not been opened before the player. They wait until that is said,
// also for the next start of the game.
std::vector<MoveId> unopened_capsule();
void capsule_was_opened();
