#pragma once

// The effects of traps, on the player and on enemies. Their pictures are in
// stage/trap_pictures.cpp.

#include "engine/maths.h"
#include "stage/prop.h"

struct Run;

void set_off(Run& run, Trap trap, Vec2 at);
