#pragma once

// Moves fire by themselves: this runs their cooldowns, waits until somebody is in reach, and lets
// each strike in its own way.

#include "run/combat/attack.h"

// All moves of the active slot.
void update_moves(Run& run, float dt);

// Within it a move waits for its target.
float reach_of(const Run& run, const PlayerMove& move);
float cooldown_of(const Run& run, const PlayerMove& move);  // seconds, with all that shortens it

// The ways in which moves strike. Most moves strike as their kind does; the others have a pattern
// of their own.
using Way = void (*)(Run& run, const Cast& cast);
Way way_of(MoveKind kind);
Way way_of(Pattern pattern);
