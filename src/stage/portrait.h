#pragma once

// Portraits: the face of a creature, for panels, cards, lists and maps.

#include "engine/ui/control.h"
#include "stage/creature.h"

// The face is centred in the rectangle and clipped to it. `scale` is units per pixel: whole numbers
// keep pixels square.
void draw_portrait(Canvas& canvas, const Creature& creature, const Rect& r, float scale,
                   Colour tint = {});

// The whole creature, standing, as large as `room` allows, with 1 to `scale` units per pixel.
void draw_standing(Canvas& canvas, const Creature& creature, Vec2 foot, Vec2 room, float scale);

// A copy of the creature at rest, at 0, 0 and without flashes or tints.
Creature calm_copy(const Creature& creature);

// A portrait as a control.
Control& portrait(Control& in, const Creature& creature, Vec2 size, float scale);
