#pragma once

// A legendary creature that an altar called: it walks beside the player and fights until its
// strength is gone.

#include "run/health.h"
#include "stage/creature.h"

struct Run;

struct Ally {
  bool here = false;
  Creature body;
  Health health;
  float damage = 0;
  float strikes_in = 0, hurt_in = 0;  // seconds
  int strikes = 0;
  bool walks = false;
  double told = -99;  // run time at which the player heard that there is one already
};
bool has_ally(const Run& run);
void summon_legend(Run& run, Vec2 altar);
void update_ally(Run& run, float dt);
void draw_ally(Canvas& canvas, const Run& run);
