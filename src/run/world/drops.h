#pragma once

// What a beaten enemy leaves behind, and what a chest holds.

#include "engine/maths.h"

struct Enemy;
struct Run;
struct Prop;

struct Luck {
  int chests_without_item = 0;  // plain ones in a row
  double last_sphere = -999;    // run time
};

// With this chance, as long as the player has use for one more.
void drop_sphere(Run& run, Vec2 at, float chance);
void drop_loot(Run& run, const Enemy& enemy);
void drop_gems(Run& run, const Enemy& boss);  // what it was worth
void open_chest(Run& run, Prop& chest);
int chests_opened(const Run& run);  // in this run, bought ones too
