#pragma once

// A creature that walks beside the player and fights until its strength is gone: a legendary one
// that an altar called, or one that was captured.

#include "run/player/health.h"
#include "stage/creature.h"

struct Enemy;
struct Run;

struct Ally {
  bool here = false;
  bool captured = false;  // it fights as bosses do
  Vec2 beside{-70, 30};   // the player, where it likes to walk
  Creature body;
  Health health;
  float damage = 0;
  float age = 0;                      // seconds
  float strikes_in = 0, hurt_in = 0;  // seconds
  int strikes = 0;
  bool walks = false;
  double reminded_at = -99;  // run time at which the player last heard what its altar is about
};
bool has_ally(const Run& run);  // a legendary one
void summon_legend(Run& run, Vec2 altar);
void update_ally(Run& run, Ally& ally, float dt);
void draw_ally(Canvas& canvas, const Run& run, const Ally& ally);
void strike_like_boss(Run& run, Ally& ally, const Enemy& target);
