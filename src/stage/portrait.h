#pragma once

// The face of a creature as it looks at the player: on panels, cards, lists and maps.

#include "engine/ui/control.h"
#include "stage/creature.h"

// The face is in the middle of the rectangle, and nothing shows outside of it. `scale` units for
// each of the creature's pixels: whole numbers keep them square.
void draw_portrait(Canvas& canvas, const Creature& creature, const Rect& r, float scale,
                   Colour tint = {});

// The whole creature on its feet, as large as the room above them allows, but no larger than
// `scale`. One for each of its pixels at least.
void draw_standing(Canvas& canvas, const Creature& creature, Vec2 foot, Vec2 room, float scale);

// The creature itself, untouched by what happens to it in the world: it stands at 0, 0 and rests.
Creature calm_copy(const Creature& creature);

// The face as a part of a menu.
Control& portrait(Control& in, const Creature& creature, Vec2 size, float scale);
