#pragma once

// The action button, and the arrow over the thing that it would use.

#include "engine/canvas.h"
#include "run/prompt.h"

bool shows_action_button(const Run& run);
void draw_action_button(Canvas& canvas, const Run& run, Vec2 middle);
