#pragma once

// The table of fused attacks: for each fusion its cooldown, its strength and its parts.

#include <array>
#include <string_view>

#include "content/fusions.h"
#include "content/statuses.h"
#include "run/combat/hit_effects.h"
#include "run/moves/fused_kinds.h"

namespace fused {

struct Step {
  Kind kind;
  float after = 0;  // seconds
};

struct Recipe {
  std::string_view fusion;
  float cooldown, power;  // seconds; factor on the damage of both parts
  HitEffects effects;
  Step first, second = {};
};

extern const std::array<Recipe, FUSION_COUNT> RECIPES;  // in the order of the fusions
extern const Recipe PLAIN_RECIPE;                       // for pairs without a fusion of their own

}  // namespace fused
