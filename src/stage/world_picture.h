#pragma once

// Draws pictures from files that stand or lie in the world.

#include "engine/canvas.h"
#include "engine/picture.h"
#include "stage/tiles.h"

constexpr Vec2 STANDS{0.5f, 1}, LIES{0.5f, 0.5f};

// `point`, as a share of its size, is its anchor. `scale` is world pixels per pixel. Returns its
// height in the world, 0 while it is loading.
float draw_world_picture(Canvas& canvas, PictureId id, Vec2 at, Colour tint = {},
                         Vec2 point = STANDS, float scale = GROUND_SCALE);
