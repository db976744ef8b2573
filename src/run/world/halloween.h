#pragma once

// On Halloween it is always night, ghosts come more often, beaten enemies may drop candy. After
// 25 minutes a giant ghost rises, full of it. The player switches all that on in the menu.

#include "engine/pool.h"

struct Enemy;
struct Run;
struct Species;

struct Halloween {
  bool on = false;
  bool giant_came = false;
  Handle<Enemy> giant;
};

void begin_halloween(Run& run);
void update_halloween(Run& run);
float at_halloween(const Run& run, const Species& species);  // so many times as often
// True when it has told of the victory.
bool drop_candy(Run& run, const Enemy& beaten);
