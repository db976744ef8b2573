#pragma once

// Names and descriptions of the 18 super moves, one for each type. Their balance numbers and code
// are in src/run/powers/super_specs.cpp.

#include "content/types.h"

struct SuperMoveText {
  Type type;
  std::string_view name, text;  // to be translated
};
const SuperMoveText& super_move_of(Type type);
