#pragma once

// Draws chests, springs, altars and traps with their animations.

#include "engine/canvas.h"
#include "stage/prop.h"

void draw_prop_shadow(Canvas& canvas, const Prop& prop);
// `time` in seconds drives the animation. `tier` is the price tier of paid chests, 0 to 5.
void draw_find(Canvas& canvas, const Prop& prop, float time, int tier, bool halloween = false);
