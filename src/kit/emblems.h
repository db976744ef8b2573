#pragma once

// Generated icons: a disc in the colour of a type with the type's sign on it, and variations of it.

#include <array>
#include <string_view>
#include <vector>

#include "engine/maths.h"
#include "engine/pixels.h"

using Sign = std::vector<std::string_view>;  // rows: # is part of it

struct Emblem {
  Colour colour;
  const Sign* sign = nullptr;
  bool gold_rim = false;
};
Pixels paint_emblem(const Emblem& emblem);

// The medal of an evolved move: its icon on a larger golden coin with rays.
Pixels paint_medal(const Pixels& drawing, Colour type);
// The same in a move slot: its icon on a dark square in a golden frame.
Pixels paint_plaque(const Pixels& drawing, Colour type);
Pixels paint_plate(const Sign& sign);  // gold on a small dark plate

enum class FusionShape : uint8_t { coin, plaque };
// Both types side by side, with a seam in the recipe's own colour; `salt` tilts it.
Pixels paint_fusion(const Emblem& a, const Emblem& b, Colour seam, uint32_t salt,
                    FusionShape shape);
Pixels paint_crystal(Colour colour, const Sign* sign);
// For wares without a picture of their own; `salt` picks the mark on it.
Pixels paint_goods(Colour colour, uint32_t salt);
