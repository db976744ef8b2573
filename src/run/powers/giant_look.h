#pragma once

// Draws the glow around giants, their dens, and the light over a den that is visible from afar. `t`
// is a clock in seconds.

#include "stage/creature.h"
#include "stage/pixel_pen.h"

constexpr Colour GIANT_GLOW{0.9f, 0.08f, 0.25f};

void draw_giant_aura(const PixelPen& pen, const Creature& body, float t, Colour glow = GIANT_GLOW);
void draw_den(const PixelPen& pen, Vec2 at, float t);
void draw_den_light(const PixelPen& pen, Vec2 at, float t);
