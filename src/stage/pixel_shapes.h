#pragma once

// Round shapes made of the same pixels as the ground. Their middles move from pixel to pixel.

#include "engine/canvas.h"

void draw_pixel_disc(Canvas& canvas, Vec2 centre, float radius, Colour colour);
void draw_pixel_ring(Canvas& canvas, Vec2 centre, float radius, Colour colour);
