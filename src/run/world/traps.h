#pragma once

// What a trap, a ring of thorns with a sign, does to everyone around it, the player and wild
// creatures alike. It is painted in stage/trap_pictures.cpp.

#include "engine/maths.h"
#include "stage/prop.h"

struct Run;

void set_off(Run& run, Trap trap, Vec2 at);
