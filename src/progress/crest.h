#pragma once

// Unlocking of super moves: one for each type, by defeating many creatures of that type or by its
// crystal.

#include <vector>

#include "content/types.h"

constexpr int CREST_KILLS = 250;

bool crest_unlocked(Type type);
std::vector<Type> crest_types(int species);  // of its types
Type crest_type_for(int species);            // the one for its next run; `none` if none is unlocked
