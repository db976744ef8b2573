#pragma once

// What a move looks like: which shapes fly, swing and glow, and in which colours.

#include "content/move_id.h"
#include "stage/effect_palette.h"
#include "stage/effect_shapes.h"

enum class Trail : uint8_t { none, ember, flame, drip, spark, bubbles, dirt, wisp };

struct MoveLook {
  EffectShape shape = EffectShape::none;  // what flies or lies there
  Palette palette = {};
  Trail trail = Trail::none;              // behind what flies
  EffectShape beam = EffectShape::none;   // rides on beams
  EffectShape melee = EffectShape::none;  // comes along with blows
  EffectShape aura = EffectShape::none;   // is scattered around the player
  EffectShape buff = EffectShape::none;   // rises around the player
  bool inward = false, rise = false;      // where the aura's sprites fly: else outward
  bool flip = false;                      // a mine that lies upside down
};

MoveLook look_of(MoveId move, bool shiny = false);
MoveLook look_of(Type type);  // for the shots of enemies
