#pragma once

// The bubble around whoever is shielded.

#include "engine/canvas.h"

// `time` moves it. With little of the shield `left`, from 0 to 1, it blinks.
void draw_bubble(Canvas& canvas, Vec2 centre, float radius, float time, float left = 1);
