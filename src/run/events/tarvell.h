#pragma once

// Tarvell, the boss of some meteor craters. It has one of four forms, each with two alternating
// attacks, and leaves if it isn't beaten in time.

#include <vector>

#include "engine/maths.h"
#include "engine/pool.h"

struct Enemy;
struct Run;
struct Warning;

struct Tarvell {
  Handle<Enemy> enemy;
  int form = 0;
  float left = 0;  // seconds until it leaves
  float attacks_in = 0;
  bool second_next = false;  // of its two attacks
  float hidden_t = 0;        // seconds until it reappears
  Vec2 at;                   // its last visible position
  struct Dash {
    Handle<Warning> announced;  // it begins when this ends
    Vec2 to;
  };
  std::vector<Dash> dashes = {};
};

void bring_tarvell(Run& run, Vec2 at);
bool is_tarvell_here(const Run& run);
float tarvell_leaves_in(const Run& run, const Enemy& enemy);  // seconds; 0 for any other enemy
void update_tarvell(Run& run, float dt);
