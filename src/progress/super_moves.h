#pragma once

// Unlocking of super moves: one for each type, by defeating many creatures of that type or by its
// crystal.

#include <vector>

#include "content/types.h"

constexpr int SUPER_MOVE_KILLS = 250;

bool super_move_unlocked(Type type);
std::vector<Type> unlocked_super_moves(int species);  // of its types
Type super_move_type_for(int species);  // the one for its next run; `none` if none is unlocked
