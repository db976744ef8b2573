#pragma once

// Draws chests, springs, altars and traps, with all that glints and bubbles around them.

#include "engine/canvas.h"
#include "stage/prop.h"

void draw_prop_shadow(Canvas& canvas, const Prop& prop);
// `time` in seconds moves it. `tier` is the worth of all chests that are for sale, 0 to 5.
void draw_find(Canvas& canvas, const Prop& prop, float time, int tier, bool halloween = false);
