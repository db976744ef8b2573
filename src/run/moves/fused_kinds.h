#pragma once

// The twelve kinds of fused attacks and their parameters. Lengths are world pixels, times seconds;
// `hit` is a share of the attack's damage. Which attack uses which: see fused_recipes.cpp.

#include <variant>

#include "content/types.h"
#include "stage/effect_shapes.h"

namespace fused {

// Its sprite and colours.
struct Motif {
  EffectShape shape = EffectShape::none;
  Type type = Type::normal;
};

// The light over the ground during the attack.
enum class Sky : uint8_t { clear, storm, eclipse, red_moon };

enum class Where : uint8_t { enemies, partly_enemies, crowd };

// Objects that fall from the sky, one after the other.
struct Drops {
  Motif motif;
  int count;
  float radius, hit;
  float lasts = 1.2f, scatter = 220;
  Where where = Where::enemies;
  float large = 1.5f;     // size of its sprite
  float pool = 0;         // seconds for which a damaging patch remains
  bool shatters = false;  // hits a second time, with a larger radius
  int coins = 0;
};

// Something bursts out of the marked ground.
struct Eruption {
  Motif motif;
  int count;
  float radius, hit;
  float lasts = 1;
  float apart = 0;   // spacing of a line ahead of the player
  float fork = 0;    // angle between two lines, in radians
  float around = 0;  // radius of a circle around the player
  float large = 2.4f;
  float pool = 0;
  bool drinks = false, shatters = false;
};

// Pulls enemies into its centre. By default it stays ahead of the player.
struct Vortex {
  Motif motif;
  float radius, lasts, hit, pull;
  bool at_crowd = false;
  float speed = 0;  // away from the player
  float blast = 0;  // share of the hit for a blast at its end
  Motif blades = {};
  bool hole = false;    // dark in its centre
  bool crater = false;  // leaves a crater
};

// Keeps enemies inside.
struct Prison {
  Motif motif;
  int count;
  float radius, lasts, hit;
  EffectShape links = EffectShape::lightning;
  bool axes = false;
};

// Expanding rings.
struct Nova {
  Motif motif;
  int rings;
  float radius, hit;
  float every = 0.4f;
  Motif other = {};  // of every second ring; an enemy hit by both kinds …
  float clash = 0;   // … explodes with this share
  Sky sky = Sky::clear;
  bool drinks = false, torments = false;  // heals the player; hits enemies with an ailment harder
};

struct Sanctuary {
  Motif motif;
  float radius, lasts, heal;  // share of full health, a second
};

struct Rays {
  Motif motif;
  float length, width, lasts, hit;
  int count = 1;
  float charge = 0, turn = 0, fan = 0;  // seconds; radians a second; radians
};

// Lightning from the sky.
struct Bolts {
  Motif motif;
  int count;
  float lasts, hit, radius = 44;
  int jumps = 0;        // to other enemies nearby
  bool pillar = false;  // a pillar of light instead of lightning
  bool on_marked = false;
  Sky sky = Sky::clear;
};

// Orbs that circle around the player and finally fly off.
struct Orbs {
  Motif motif;
  int count;
  float radius, lasts, speed, hit;  // radians a second
};

enum class Cut : uint8_t { cross, sword, gust, rift, claws };

// Slashes at the marked positions of enemies.
struct Slashes {
  Motif motif;
  Cut cut;
  int count;
  float marks, hit;
  bool stomps = false;
  float critical = 0;  // chance
};

// Wave fronts that pass through everything.
struct Waves {
  Motif motif;
  int count;
  float spread, range, speed, width, hit;
  float large = 0;      // size of a single sprite; 0 for a wave crest
  bool thorns = false;  // thorns grow behind it
};

struct Seekers {
  Motif motif;
  int count;
  float radius, hit;
  float speed = 380;
  bool by_health = false, in_turn_stronger = false;
  bool marks = false;                       // marks enemies for a following attack
  EffectShape signs = EffectShape::impact;  // the effect where they hit
};

using Kind = std::variant<std::monostate, Drops, Eruption, Vortex, Prison, Nova, Sanctuary, Rays,
                          Bolts, Orbs, Slashes, Waves, Seekers>;

}  // namespace fused
