#pragma once

// Attacks cut the grass, which sometimes hides something.

#include "engine/maths.h"

struct Run;

void cut_grass(Run& run, Vec2 at, float radius);
