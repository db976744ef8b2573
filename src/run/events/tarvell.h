#pragma once

// Somebody from far away, who climbs out of some craters. It comes in one of four forms, each with
// two attacks that take turns, and leaves when nobody beats it in time.

#include "engine/maths.h"
#include "engine/pool.h"

struct Enemy;
struct Run;

struct Tarvell {
  Handle<Enemy> who;
  int form = 0;
  float left = 0;  // seconds until it leaves
  float attacks_in = 0;
  bool second = false;  // it strikes with the other attack next
  float hidden = 0;     // seconds
  Vec2 at;              // where it was seen last
};

void bring_tarvell(Run& run, Vec2 at);
bool is_tarvell_here(const Run& run);
float tarvell_leaves_in(const Run& run, const Enemy& enemy);  // seconds; 0: it is somebody else
void update_tarvell(Run& run, float dt);
