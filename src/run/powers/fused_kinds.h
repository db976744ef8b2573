#pragma once

// The twelve ways in which a fused move strikes besides its two parts, and what can be set about
// each. Lengths are world pixels, times seconds; `hit` is a share of the attack's damage. Which
// attack uses which: see fused_recipes.cpp.

#include <variant>

#include "content/types.h"
#include "stage/effect_shapes.h"

namespace fused {

// What it is made of, in the colours of a type.
struct Motif {
  EffectShape shape = EffectShape::none;
  Type type = Type::normal;
};

// What the sky does meanwhile: its light lies over the land.
enum class Sky : uint8_t { clear, storm, eclipse, red_moon };

enum class Where : uint8_t { enemies, partly_enemies, crowd };

// They fall from the sky, one after the other.
struct Drops {
  Motif of;
  int count;
  float radius, hit;
  float lasts = 1.2f, scatter = 220;
  Where where = Where::enemies;
  float large = 1.5f;     // as it is seen
  float pool = 0;         // seconds for which the ground goes on hurting
  bool shatters = false;  // and strikes a second time, farther around
  int coins = 0;
};

// The ground is marked, then something bursts out of it.
struct Eruption {
  Motif of;
  int count;
  float radius, hit;
  float lasts = 1;
  float apart = 0;   // in a line ahead
  float fork = 0;    // radians to both sides, when there are two lines
  float around = 0;  // the player, in a circle
  float large = 2.4f;
  float pool = 0;
  bool drinks = false, shatters = false;
};

// Draws enemies into its middle. It stays ahead of the player unless told otherwise.
struct Vortex {
  Motif of;
  float radius, lasts, hit, pull;
  bool at_crowd = false;
  float speed = 0;  // away from the player
  float blast = 0;  // share of the hit at its end
  Motif blades = {};
  bool hole = false;    // nothing shines in its middle
  bool crater = false;  // stays behind
};

// Nobody inside gets out.
struct Prison {
  Motif of;
  int count;
  float radius, lasts, hit;
  EffectShape links = EffectShape::lightning;
  bool axes = false;
};

// Rings that spread.
struct Nova {
  Motif of;
  int rings;
  float radius, hit;
  float every = 0.4f;
  Motif other = {};  // of every second ring; who is hit by both kinds …
  float clash = 0;   // … bursts with this share
  Sky sky = Sky::clear;
  bool drinks = false, torments = false;  // the latter hits those harder who suffer already
};

struct Sanctuary {
  Motif of;
  float radius, lasts, heal;  // share of full health, a second
};

struct Rays {
  Motif of;
  float length, width, lasts, hit;
  int count = 1;
  float charge = 0, turn = 0, fan = 0;  // seconds; radians a second; radians
};

// Out of the sky.
struct Bolts {
  Motif of;
  int count;
  float lasts, hit, radius = 44;
  int jumps = 0;        // to others nearby
  bool pillar = false;  // of light, instead of lightning
  bool on_marked = false;
  Sky sky = Sky::clear;
};

// They circle around the player and at last fly off.
struct Orbs {
  Motif of;
  int count;
  float radius, lasts, speed, hit;  // radians a second
};

enum class Cut : uint8_t { cross, sword, gust, rift, claws };

// Enemies are marked, then cut where they stood.
struct Slashes {
  Motif of;
  Cut cut;
  int count;
  float marks, hit;
  bool stomps = false;
  float critical = 0;  // chance
};

// Fronts that roll over everyone.
struct Waves {
  Motif of;
  int count;
  float spread, range, speed, width, hit;
  float large = 0;      // of a single picture; 0: it is a crest
  bool thorns = false;  // break out behind it
};

struct Seekers {
  Motif of;
  int count;
  float radius, hit;
  float speed = 380;
  bool by_health = false, in_turn_stronger = false;
  bool marks = false;                       // for what follows
  EffectShape signs = EffectShape::impact;  // what is seen where they bite
};

using Kind = std::variant<std::monostate, Drops, Eruption, Vortex, Prison, Nova, Sanctuary, Rays,
                          Bolts, Orbs, Slashes, Waves, Seekers>;

}  // namespace fused
