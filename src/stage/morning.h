#pragma once

// The light over a calm piece of land: a warm morning that comes in from the upper left, the
// violet of the night at Halloween, and what drifts through the air.

#include "stage/camera.h"
#include "stage/ground.h"

enum class Daytime : uint8_t { plain, morning, night };

// Over the ground, before the creatures.
void draw_light_below(Canvas& canvas, const Ground& ground, const Rect& view, Daytime daytime);
// The same on what is drawn later and lies at one place: a colour, and whether it is added.
struct LocalLight {
  Colour colour;
  bool added = false;
};
LocalLight light_at(const Ground& ground, const Rect& view, Vec2 at, Daytime daytime);
// Over all; in units of the screen from here on. `time` in seconds.
void draw_light_above(Canvas& canvas, const Ground& ground, Daytime daytime);
void draw_air(Canvas& canvas, const Ground& ground, float time);
