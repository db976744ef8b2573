#pragma once

// Loot of defeated enemies and contents of chests.

#include "engine/maths.h"

struct Enemy;
struct Run;
struct Prop;

struct Luck {
  int chests_without_item = 0;  // plain chests without an item in a row
  double last_sphere = -999;    // run time
  double last_item = -999;      // the same, from an ordinary enemy
  bool item_waits = false;      // it came too soon after the last one
};

// Drops a capture sphere with this chance, if the player can use another one.
void drop_sphere(Run& run, Vec2 at, float chance);
void drop_loot(Run& run, const Enemy& enemy);
void drop_gems(Run& run, const Enemy& boss);  // its experience
void open_chest(Run& run, Prop& chest);
int chests_opened(const Run& run);  // in this run, bought ones too
