#pragma once

// Halloween, an option of the menu: it is always night, ghosts are more frequent, and defeated
// enemies can drop candy. After 25 minutes a giant ghost with a lot of candy appears.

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
float at_halloween(const Run& run, const Species& species);  // factor on the frequency of a species
bool is_halloween_giant(const Run& run, const Enemy& enemy);
void drop_candy(Run& run, const Enemy& beaten);
