#pragma once

// What a beaten enemy leaves behind, and what a chest holds.

#include "engine/maths.h"

struct Enemy;
struct Run;
struct Prop;

struct Luck {
  int chests_without_item = 0;  // plain ones in a row
};

void drop_loot(Run& run, const Enemy& enemy);
void drop_gems(Run& run, const Enemy& boss);  // what it was worth
void open_chest(Run& run, Prop& chest);
