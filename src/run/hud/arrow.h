#pragma once

// Arrows that lead to something, painted on the interface's grid for each of sixteen ways.

#include "engine/canvas.h"

void draw_arrow(Canvas& canvas, Vec2 middle, float angle, Colour colour);
// Above something, whose tip it hops to. `time` in seconds moves it.
void draw_hopping_arrow(Canvas& canvas, Vec2 tip, float time, Colour colour);
