#pragma once

// How a creature strikes while it walks: its feet go on, and the rest of it leans into the blow.

#include "content/species.h"
#include "engine/canvas.h"

// How far the head is ahead of the feet at a moment of an attack (0 to 1) that lasts so long, in
// pixels of the picture. `way` is 1 long, `tall` what stands above the ground.
Vec2 lean_of(Clip attack, float progress, float seconds, Vec2 way, float tall);

// Like `Canvas::picture`: each row is moved as a whole, the higher the farther.
void draw_leaning(Canvas& canvas, const Picture& picture, Vec2 foot, Vec2 lean, float scale,
                  const Look& look);
