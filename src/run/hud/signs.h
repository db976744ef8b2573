#pragma once

// Plain words over the world that say that it stands still, and how to go on.

#include "engine/canvas.h"

struct Run;

void draw_signs(Canvas& canvas, const Run& run);
