#pragma once

// Move slots. The moves in the active slot fire: a single one, or two that are bonded.

#include <span>
#include <vector>

struct Event;
struct PlayerMove;
struct Run;

struct Slots {
  std::vector<std::vector<PlayerMove*>> all;
  int active = 0;
};

int slot_limit(const Run& run);
std::span<PlayerMove* const> fired_by(const Run& run, int slot);  // empty if there is no such slot
std::span<PlayerMove* const> active_group(const Run& run);

// Moves that only strengthen, heal or hurt sleepers leave the fighting to others till they evolve.
bool attacks(const Run& run, int slot);
// A held item prevents changing the active slot, as long as that one attacks.
bool is_slot_locked(const Run& run);
void set_active(Run& run, int slot);
float wait_if_chosen(const PlayerMove& move);  // the cooldown of a move when its slot is activated
void choose_slot(Run& run, const Event& event);
// For a change of creature, which has its own slots.
void take_slots(Run& run, const Slots& slots);

// Puts a move into a free slot, preferably the one that the player has bound it to. False if all
// are taken.
bool learn(Run& run, PlayerMove& move);
// Puts both into one slot, so that they fire together. What they fuse into takes after the first.
void bond(Run& run, PlayerMove& first, PlayerMove& second);
// Fuses the two moves that are bonded in a slot.
PlayerMove& fuse(Run& run, int slot);
