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
  float duration = 1.2f, scatter = 220;
  Where where = Where::enemies;
  float scale = 1.5f;      // of its sprite
  float pool_seconds = 0;  // how long a damaging patch remains
  bool shatters = false;   // hits a second time, with a larger radius
  int coins = 0;
};

// Something bursts out of the marked ground.
struct Eruption {
  Motif motif;
  int count;
  float radius, hit;
  float duration = 1;
  float spacing = 0;        // of a line ahead of the player
  float fork = 0;           // angle between two lines, in radians
  float circle_radius = 0;  // of a circle around the player
  float scale = 2.4f;
  float pool_seconds = 0;
  bool heals = false;  // the player
  bool shatters = false;
};

// Pulls enemies into its centre. By default it stays ahead of the player.
struct Vortex {
  Motif motif;
  float radius, duration, hit, pull;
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
  float radius, duration, hit;
  EffectShape links = EffectShape::lightning;
  bool axes = false;
};

// Expanding rings.
struct Nova {
  Motif motif;
  int rings;
  float radius, hit;
  float interval = 0.4f;
  Motif other = {};  // of every second ring; an enemy hit by both kinds …
  float clash = 0;   // … explodes with this share
  Sky sky = Sky::clear;
  bool heals = false, torments = false;  // heals the player; hits enemies with an ailment harder
};

struct Sanctuary {
  Motif motif;
  float radius, duration, heal;  // share of full health, a second
};

struct Rays {
  Motif motif;
  float length, width, duration, hit;
  int count = 1;
  float charge = 0, turn = 0, fan = 0;  // seconds; radians a second; radians
};

// Lightning from the sky.
struct Bolts {
  Motif motif;
  int count;
  float duration, hit, radius = 44;
  int jumps = 0;        // to other enemies nearby
  bool pillar = false;  // a pillar of light instead of lightning
  bool on_marked = false;
  Sky sky = Sky::clear;
};

// Orbs that circle around the player and finally fly off.
struct Orbs {
  Motif motif;
  int count;
  float radius, duration, speed, hit;  // radians a second
};

enum class Cut : uint8_t { cross, sword, gust, rift, claws };

// Slashes at the marked positions of enemies.
struct Slashes {
  Motif motif;
  Cut cut;
  int count;
  float mark_seconds, hit;  // the marks are shown before the slashes
  bool stomps = false;
  float critical_chance = 0;
};

// Wave fronts that pass through everything.
struct Waves {
  Motif motif;
  int count;
  float spread, range, speed, width, hit;
  float scale = 0;      // of a single sprite; 0 for a wave crest
  bool thorns = false;  // thorns grow behind it
};

struct Seekers {
  Motif motif;
  int count;
  float radius, hit;
  float speed = 380;
  bool by_health = false;       // hits harder the healthier the player is
  bool grows_stronger = false;  // with every hit
  bool marks = false;           // marks enemies for a following attack
  EffectShape hit_effect = EffectShape::impact;
};

using Kind = std::variant<std::monostate, Drops, Eruption, Vortex, Prison, Nova, Sanctuary, Rays,
                          Bolts, Orbs, Slashes, Waves, Seekers>;

}  // namespace fused
