#pragma once

// Fusion recipes: pairs of evolved moves that fuse into a new one with its own name and look.

#include "content/move_id.h"
#include "engine/maths.h"

struct Fusion {
  std::string_view id, name;
  Colour colour;
  MoveId a, b;
  std::string_view description;
};

constexpr int FUSION_COUNT = 50;
extern const std::array<Fusion, FUSION_COUNT> FUSIONS;
// In either order; null for a pair without a recipe.
const Fusion* find_fusion(MoveId a, MoveId b);
const Fusion* find_fusion(std::string_view id);
