#pragma once

// Attacks that strike a place. Each shows its place on the ground for its whole delay, filling up,
// and then strikes once whoever stands there.

#include "engine/canvas.h"
#include "engine/pool.h"
#include "run/combat/area.h"
#include "run/player/damage.h"

struct Enemy;
struct Run;

struct Warning {
  Area area;  // a disc or a strip
  float delay = 1;
  Harm harm;               // to the player …
  double ally_damage = 0;  // … or, above 0, to enemies instead
  float slows = 0;         // seconds
  bool pillar = false;     // it comes down as a pillar of light
  bool by_land = false;    // it only warns; who laid it strikes in its own way
  Colour colour{0xff7a9e};
  Handle<Enemy> attacker = {};  // while it is held up, all waits for it
  float age = 0;
  bool close_call = false;  // the player still stood there a moment before it strikes
};

struct Warnings {
  Pool<Warning> all;
};

Warning& warn(Run& run, const Warning& warning);
void drop_all_warnings(Run& run);

void update_warnings(Run& run, float dt);
void draw_warnings(Canvas& canvas, const Run& run);
