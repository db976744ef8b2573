#pragma once

// The face of a creature as it looks at the player: on panels, cards, lists and maps.

#include "stage/creature.h"

// The face is in the middle of the rectangle, and nothing shows outside of it. `scale` units for
// each of the creature's pixels: whole numbers keep them square.
void draw_portrait(Canvas& canvas, const Creature& creature, const Rect& r, float scale,
                   Colour tint = {});
