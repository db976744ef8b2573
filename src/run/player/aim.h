#pragma once

// Manual aiming, an option: with the right stick, a finger on the right half of the screen, or the
// mouse.

#include "engine/canvas.h"
#include "engine/event.h"

struct Run;

struct Aim {
  int finger = -1;
  Vec2 origin, way;      // of the finger's stick
  Vec2 mouse;            // units
  double mouse_t = -99;  // run time of its last movement
};

void watch_aim(Run& run, const Event& event);
void release_aim(Run& run);
// A direction, or zero while the player isn't aiming.
Vec2 manual_aim(const Run& run);
void draw_aim_mark(Canvas& canvas, const Run& run);  // in the world
