#pragma once

// The slots that hold the moves of the player's creature. All that is in the active one fires: a
// single move, or two that are bonded.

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
std::span<PlayerMove* const> fired_by(const Run& run, int slot);  // nothing when there is no such
std::span<PlayerMove* const> active_group(const Run& run);

bool is_slot_locked(const Run& run);  // a held item forbids to change it
void set_active(Run& run, int slot);
float wait_if_chosen(const PlayerMove& move);  // seconds, instead of those that it has left
void choose_slot(Run& run, const Event& event);
// Another creature comes in with its own.
void take_slots(Run& run, const Slots& slots);

// The move gets a slot of its own, where the player has bound it to one. False when all are taken.
bool learn(Run& run, PlayerMove& move);
// From now on both fire together.
void bond(Run& run, PlayerMove& first, PlayerMove& second);
// Makes one of the two that are bonded in a slot.
PlayerMove& fuse(Run& run, int slot);
