#pragma once

// Pointer arrows in sixteen directions.

#include "engine/canvas.h"

void draw_arrow(Canvas& canvas, Vec2 middle, float angle, Colour colour);
// Hops above something; `tip` is its lowest point.
void draw_hopping_arrow(Canvas& canvas, Vec2 tip, float time, Colour colour);
