#pragma once

// Attacks while walking: the legs keep walking, and the rest of the sprite leans into the attack.

#include "content/species.h"
#include "engine/canvas.h"

// How far the head leans ahead of the feet, in pixels of the picture. `progress` of the attack is 0
// to 1, `way` is a unit vector, `tall` the visible height of the sprite.
Vec2 lean_of(Clip attack, float progress, float seconds, Vec2 way, float tall);

// Like `Canvas::picture`, but each row is shifted, the higher the further.
void draw_leaning(Canvas& canvas, const Picture& picture, Vec2 foot, Vec2 lean, float scale,
                  const Look& look);
