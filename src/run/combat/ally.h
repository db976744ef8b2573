#pragma once

// Allies: creatures that fight beside the player until their health runs out. They are called by an
// altar or captured.

#include "run/health.h"
#include "stage/creature.h"

struct Enemy;
struct Run;

// The outline of all creatures that fight beside the player. It distinguishes them from wild ones.
constexpr Colour FRIEND_RIM{0x9af0b4};

struct Ally {
  bool here = false;
  bool captured = false;  // else it was called by an altar; captured ones fight like bosses
  Vec2 beside{-70, 30};   // its preferred position relative to the player
  Creature body;
  Health health;
  float damage = 0;
  float age = 0;                      // seconds
  float attack_t = 0, contact_t = 0;  // seconds until it attacks, and is hurt by contact, again
  int strikes = 0;
  bool walks = false;
  double reminded_at = -99;  // run time of the last hint about its altar
};
bool has_ally(const Run& run);  // one called by an altar
void summon_legend(Run& run, Vec2 altar);
void update_ally(Run& run, Ally& ally, float dt);
void draw_ally(Canvas& canvas, const Run& run, const Ally& ally);
void strike_like_boss(Run& run, Ally& ally, const Enemy& target);
