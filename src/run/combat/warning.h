#pragma once

// Telegraphed attacks: the marked area fills up during the delay, then hits everything inside once.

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
  float slow_seconds = 0;  // for the player
  bool pillar = false;     // drawn as a pillar of light
  bool mark_only = false;  // its creator does the damage
  Colour colour{0xff7a9e};
  Handle<Enemy> attacker = {};  // the delay pauses while this enemy can't act
  float age = 0;
};

struct Warnings {
  Pool<Warning> all;
};

Warning& warn(Run& run, const Warning& warning);
void drop_all_warnings(Run& run);

void update_warnings(Run& run, float dt);
void draw_warnings(Canvas& canvas, const Run& run);
