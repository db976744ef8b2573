#pragma once

// What covers the ground of a biome: paving, soil, and what grows or lies there.

#include <cstdint>

enum class Paving : uint8_t {
  bare,
  slabs,    // broad natural stones
  cobbles,  // small ones
  crust,    // dry earth or cooled lava, split by cracks
  plates,   // of steel
  boards,
};

enum class GroundMark : uint8_t {
  none,
  tuft,
  blades,
  clover,
  flower,
  mushroom,
  fern,
  leaves,
  twig,
  pebbles,
  stone,
  crack,
  embers,
  dune,
  starfish,
  coral,
  bone,
  shards,
  snowdrift,
  frost,
  wisp,
  feather,
  petals,
  rune,
  wax,
  bolts,
  grate,
  puddle,
  bubbles,
  lily,
  reeds,
  wave,
  floe,
  slag,
  moss,
  // These look solid, and are only used on cliffs.
  shrub,
  boulder,
  stump,
  spires,
  grave,
};

// What the ground is made of where it is bare: on paths, beaches and, a little of it, in its
// lighter patches.
enum class Soil : uint8_t {
  earth,  // under grass
  dust,   // of the floor itself
  snow,   // trodden
  sand,
  ash,
  chalk,
  rust,
};

constexpr int MAX_OVERHANG = 4;  // blades of grass; nothing else is as long

struct GroundCover {
  Paving paving;
  double paved;  // share of the ground, 0 to 1
  Soil soil;
  int overhang;            // pixels, at most, that hang over the rim of worn earth
  GroundMark often, also;  // in thick clusters, and here and there
  GroundMark gathered;     // in clusters of its own
  GroundMark rare;
  GroundMark aloft;   // large, on the cliffs
  GroundMark afloat;  // on the lakes
  int daylight = 0;   // levels of 255 that the sun adds to the biome's own colours
  bool grassy() const { return overhang == MAX_OVERHANG; }
};
