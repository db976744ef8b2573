#pragma once

// Things on the land whose pictures are files.

#include "engine/canvas.h"
#include "engine/picture.h"
#include "stage/tiles.h"

constexpr Vec2 STANDS{0.5f, 1}, LIES{0.5f, 0.5f};

// `point`, a share of its size, comes to lie at `at`. `scale` is world pixels for each of its own.
// Returns how high it is in the world: nothing while it is being read.
float draw_land_picture(Canvas& canvas, PictureId id, Vec2 at, Colour tint = {},
                        Vec2 point = STANDS, float scale = GROUND_SCALE);
