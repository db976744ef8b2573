#pragma once

// The little pictures that follow a rule instead of being drawn one by one: a disc in the colour of
// a type with the sign of the type or of a move on it, and its relatives.

#include <array>
#include <string_view>
#include <vector>

#include "engine/maths.h"
#include "engine/pixels.h"

using Sign = std::vector<std::string_view>;  // rows: # white, + tinted, o dark, . nothing

struct Emblem {
  Colour colour;
  const Sign* sign = nullptr;
  const Sign* badge = nullptr;  // in the lower right corner
  bool gold_rim = false;
};
Pixels paint_emblem(const Emblem& emblem);

// Both moves' colours with a seam in the recipe's own; `salt` tilts it.
Pixels paint_fusion(Colour a, Colour b, Colour seam, uint32_t salt);
Pixels paint_crystal(Colour colour, const Sign* sign);
// For goods without a picture of their own; `salt` decides the mark on it.
Pixels paint_goods(Colour colour, uint32_t salt);
