#pragma once

// Draws the bubble around a shielded creature.

#include "engine/canvas.h"

// It blinks when little of the shield is `left`, from 0 to 1.
void draw_bubble(Canvas& canvas, Vec2 centre, float radius, float time, float left = 1);
