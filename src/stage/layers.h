#pragma once

// Draw layers of the world, lowest first. Within a layer, things further down the screen are in
// front.
enum Layer : int {
  LAYER_GROUND = -4,  // tiles
  LAYER_GRASS = -3,
  LAYER_FLOOR = -2,   // rooms and arenas
  LAYER_MARKS = -1,   // warnings, fields and puddles on the ground
  LAYER_WORLD = 0,    // creatures, trees, chests
  LAYER_EFFECTS = 1,  // shots, orbs, floating numbers
  LAYER_PARTICLES = 2,
};
