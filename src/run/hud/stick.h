#pragma once

// The stick that appears under the thumb and steers the creature.

#include <array>

#include "engine/canvas.h"
#include "engine/event.h"

struct Run;

constexpr int STICK_SIZES = 3;  // of the setting

struct Stick {
  int finger = -1;     // that holds it
  bool found = false;  // some finger has held it
  Vec2 origin, knob;
  Vec2 axis;  // from 0 to 1 long
  std::array<Picture, STICK_SIZES> rings;
  Picture disc;
};

void begin_stick(Run& run);
// It only looks: the same touch may press a button too.
void watch_stick(Run& run, const Event& event);
void release_stick(Run& run);
Rect place_under_thumb(const Run& run);  // nothing is seen there; empty while no thumb is
void draw_stick(Canvas& canvas, const Run& run);
// For who has not found it yet: where a thumb should go, and how it looks when pushed.
Vec2 place_of_stick();
void draw_stick_at(Canvas& canvas, const Run& run, Vec2 middle, Vec2 axis);
