#pragma once

// The attack that each fusion lets loose besides its two parts: how often, how strong, and of what.

#include <array>
#include <string_view>

#include "content/fusions.h"
#include "content/statuses.h"
#include "run/powers/fused_kinds.h"

namespace fused {

// What every hit leaves behind.
struct Leaves {
  int burn = 0, poison = 0;  // stacks
  float slow = 0;
  Status status = Status::none;
  float chance = 0;  // of the status
};

struct Step {
  Kind kind;
  float after = 0;  // seconds
};

struct Recipe {
  std::string_view fusion;
  float cd, power;  // seconds; factor on the damage of both parts
  Leaves leaves;
  Step first, second = {};
};

extern const std::array<Recipe, FUSION_COUNT> RECIPES;  // in the order of the fusions
extern const Recipe PLAIN_RECIPE;                       // of pairs that have no page

}  // namespace fused
