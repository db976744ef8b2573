#pragma once

// Terrain effects: what water, lava and other liquids do to creatures that wade through them.

#include <array>

#include "content/types.h"
#include "stage/palette.h"

struct Footing {
  float speed = 1;  // factor
  // Damage every `period` seconds, 0 for none: players take the greater of `fixed` and `share` of
  // their full health, enemies take both.
  float period = 0, fixed = 0, share = 0;
  bool at_home = false;  // faster than on dry land
};

using Types = std::array<Type, 2>;  // the second may be `none`
Footing player_footing(Liquid liquid, const Types& types);
Footing enemy_footing(Liquid liquid, const Types& types);
