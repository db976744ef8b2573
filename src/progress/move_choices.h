#pragma once

// Move pools, and the player's choices for each creature: start move, banned moves, slot bindings.

#include <array>
#include <vector>

#include "content/move_id.h"

// Whether a move is available: moves of the capsule machine must be unlocked first.
bool playable(MoveId move);

MoveId natural_start_of(int species);
MoveId start_move_of(int species);                 // the player's choice, if it is allowed
std::vector<MoveId> start_move_pool(int species);  // the moves that can be chosen as the start move
void choose_start_move(int species, MoveId move);

std::vector<MoveId> move_pool(int species);     // the moves that a run can offer
std::vector<MoveId> banned_moves(int species);  // the moves that are banned from offers
// Bans a move or lifts its ban. False if the maximum is reached.
bool toggle_ban(int species, MoveId move, int most);

constexpr int USUAL_SLOTS = 4;  // without upgrades
constexpr int BOUND_SLOTS = USUAL_SLOTS;
std::array<MoveId, BOUND_SLOTS> bound_moves(int species);  // an empty id means a free slot
void bind_slot(int species, int slot, MoveId move);
