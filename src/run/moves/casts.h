#pragma once

// Automatic casting of moves: runs their cooldowns, waits for a target in reach, and starts the
// move's attack.

#include "run/moves/attack.h"

// All moves of the active slot.
void update_moves(Run& run, float dt);

// The distance within which a move looks for targets.
float reach_of(const Run& run, const PlayerMove& move);
float cooldown_of(const Run& run, const PlayerMove& move);  // in seconds, with all reductions

// How a move attacks. Most moves use the function of their kind; the others have a pattern of their
// own.
using AttackFunction = void (*)(Run& run, const Cast& cast);
AttackFunction attack_of(MoveKind kind);
AttackFunction attack_of(Pattern pattern);
