#pragma once

// What the 18 super moves are called and do, one for each type. How strong they are and how they
// play stands in src/run/powers/super_scores.cpp.

#include "content/types.h"

struct SuperMoveText {
  Type type;
  std::string_view name, text;  // to be translated
};
const SuperMoveText& super_move_of(Type type);
