#pragma once

// Grass is cut by all that flies through it or strikes in it, and sometimes something lay there.

#include "engine/maths.h"

struct Run;

void cut_grass(Run& run, Vec2 at, float radius);
