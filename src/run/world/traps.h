#pragma once

// What a trap does to everyone around it, the player and wild creatures alike.

#include "engine/maths.h"
#include "stage/prop.h"

struct Run;

void set_off(Run& run, Trap trap, Vec2 at);
