#pragma once

// Move pools, and the player's choices for each creature: start move, banned moves, slot bindings.

#include <array>
#include <vector>

#include "content/move_id.h"

// Moves of the capsule machine can be had only once it has given them.
bool playable(MoveId move);

MoveId natural_start_of(int species);
MoveId start_move_of(int species);              // the player's choice, where it is allowed
std::vector<MoveId> scrivel_pool(int species);  // what may be chosen
void scrivel_set(int species, MoveId move);

std::vector<MoveId> move_pool(int species);  // what a run can offer
std::vector<MoveId> ban_list(int species);   // what it shall not offer
// Bans a move or lifts its ban. False when so many are banned already.
bool ban_toggle(int species, MoveId move, int most);

constexpr int USUAL_SLOTS = 4;  // that a creature has without upgrades
constexpr int BOUND_SLOTS = USUAL_SLOTS;
std::array<MoveId, BOUND_SLOTS> bind_list(int species);  // no move: the slot is free
void bind_set(int species, int slot, MoveId move);
