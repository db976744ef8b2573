#pragma once

// Fusion recipes: pairs of evolved moves that become one, with a name and a look of its own.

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
// In either order; nullptr for a pair that has no page.
const Fusion* find_fusion(MoveId a, MoveId b);
const Fusion* find_fusion(std::string_view id);
