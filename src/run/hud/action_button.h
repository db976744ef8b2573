#pragma once

// The button for what can be done at this place, and an arrow over the thing that it is about.

#include "engine/canvas.h"
#include "run/hud/prompt.h"

bool shows_action_button(const Run& run);
void draw_action_button(Canvas& canvas, const Run& run, Vec2 middle);
