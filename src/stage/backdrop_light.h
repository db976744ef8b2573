#pragma once

// Lighting for the menu backdrop: warm morning light from the upper left, violet night at
// Halloween, and dust and leaves in the air.

#include "stage/camera.h"
#include "stage/ground.h"

enum class Daytime : uint8_t { plain, morning, night };

// Drawn over the ground, below the creatures.
void draw_light_below(Canvas& canvas, const Ground& ground, const Rect& view, Daytime daytime);
// The same light for a single creature or prop: a colour, and whether it is added.
struct LocalLight {
  Colour colour;
  bool added = false;
};
LocalLight light_at(const Ground& ground, const Rect& view, Vec2 at, Daytime daytime);
// Drawn over everything, in screen units.
void draw_light_above(Canvas& canvas, const Ground& ground, Daytime daytime);
void draw_air(Canvas& canvas, const Ground& ground, float time);
