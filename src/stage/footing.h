#pragma once

// What the liquids of the land do to those who wade through them.

#include <array>

#include "content/types.h"
#include "stage/palette.h"

struct Footing {
  float speed = 1;  // factor
  // It hurts every `period` seconds, if at all: players by the greater of `fixed` and a share of
  // their full health, enemies by both.
  float period = 0, fixed = 0, share = 0;
  bool at_home = false;  // quicker than on dry land
};

using Types = std::array<Type, 2>;  // the second may be `none`
Footing player_footing(Liquid liquid, const Types& types);
Footing enemy_footing(Liquid liquid, const Types& types);
