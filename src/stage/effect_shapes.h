#pragma once

// The sprites of attacks and projectiles, drawn as letter grids. Those that fly point to the right.

#include <cstdint>
#include <span>

#include "stage/letter_grid.h"

// clang-format off
enum class EffectShape : uint8_t {
  none,
  // Elements.
  fire, pyre, lava, sun, drop, bubble, ink, swirl, shard, iceball, icicle, flake, leaf, seed,
  feather, wind, rock, rockspike, pillar, grain, blob, bolt, orbelec, cannon, ball, mistorb, shadow,
  // Weapons, projectiles and mines.
  needle, dart, blade, crescent, axeslash, airx, hammer, anchor, bone, coin, bomb, drill, web, mesh,
  beak, fang, claw, jaws, pincer, fist, chop, kick, xmark, slashx, impact,
  // Symbols.
  star, heart, plus, note, arrow, chevron, streak, ring, twinring, rune,
  // For the strongest attacks.
  ghost, dragon, ram, egg, bloom, spire, thorns, root, geyser, crystal, rod, sword,
  // For super moves.
  flamelet, bee, soul, blossom, iceblock, bramble, auger, dream, punch, boom, boulder,
  // Sparks.
  ember, glint, dew, froth, leaflet, petal, zag, snow, chip, flare, crumb, plume, sickle, pearl,
  wisp, gash, kiss,
  // Not pictures but lines, which run through a whole beam or swipe.
  lightning, vine
};
// clang-format on
constexpr int EFFECT_SHAPE_COUNT = int(EffectShape::lightning);

enum class Flight : uint8_t { upright, ahead, spinning };

struct ShapeRow {
  EffectShape shape = EffectShape::none;
  int w = 1, h = 1, frames = 1;
  Flight flight = Flight::upright;
  void (*paint)(LetterGrid& grid, int frame) = nullptr;
};
extern const std::span<const ShapeRow> ELEMENT_SHAPES, WEAPON_SHAPES, SIGN_SHAPES, GREAT_SHAPES,
    SUPER_SHAPES, SPARK_SHAPES;
const ShapeRow& row_of(EffectShape shape);
LetterGrid letters_of(EffectShape shape, int frame);  // below the row's number of frames
