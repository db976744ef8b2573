#pragma once

// Special abilities of enemies: shooting, area attacks, healing, shielding and summoning.

#include "engine/maths.h"

struct Enemy;
struct Run;

// Called for enemies that keep a distance, each time their cooldown ends. `way` points to the
// player.
void use_special(Run& run, Enemy& enemy, Vec2 way);
void shield_others(Run& run, Enemy& enemy);
void light_fuse(Run& run, Enemy& enemy);
