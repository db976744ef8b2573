#pragma once

// What some wild creatures can do besides walking: shoot, mark the ground, heal, shield, call
// others.

#include "engine/maths.h"

struct Enemy;
struct Run;

// Of those who stand off, each time they are ready. `way` leads to the player.
void use_special(Run& run, Enemy& enemy, Vec2 way);
void shield_others(Run& run, Enemy& enemy);
void light_fuse(Run& run, Enemy& enemy);
