#pragma once

// The stick that appears under the thumb and steers the creature.

#include "engine/canvas.h"
#include "engine/event.h"

struct Run;

struct Stick {
  float radius = 90;   // units; that far out it is at its end
  bool fixed = false;  // always at the lower left
  int finger = -1;     // that holds it
  bool found = false;  // some finger has held it
  Vec2 origin, knob;
  Vec2 axis;  // from 0 to 1 long
  Picture ring, disc;
};

void begin_stick(Run& run);  // as the settings say
// It only looks: the same touch may press a button too.
void watch_stick(Run& run, const Event& event);
void release_stick(Run& run);
Rect place_under_thumb(const Run& run);  // nothing is seen there; empty while no thumb is
void draw_stick(Canvas& canvas, const Run& run);
// For who has not found it yet: where a thumb should go, and how it looks when pushed.
Vec2 place_of_stick(const Run& run);
void draw_stick_at(Canvas& canvas, const Run& run, Vec2 middle, Vec2 axis);
