#pragma once

// The virtual stick for touch screens, which appears under the thumb.

#include <array>

#include "engine/canvas.h"
#include "engine/event.h"

struct Run;

constexpr int STICK_SIZES = 3;  // of the setting

struct Stick {
  int finger = -1;    // that holds it
  bool used = false;  // before
  Vec2 origin, knob;
  Vec2 axis;  // of length 0 to 1
  std::array<Picture, STICK_SIZES> rings;
  Picture disc;
};

void begin_stick(Run& run);
// Doesn't consume the event: the same touch may press a button too.
void watch_stick(Run& run, const Event& event);
void release_stick(Run& run);
Rect place_under_thumb(const Run& run);  // the area that the thumb hides; empty while there is none
void draw_stick(Canvas& canvas, const Run& run);
// For the tutorial: where to put the thumb, and how the stick looks when pushed.
Vec2 place_of_stick();
void draw_stick_at(Canvas& canvas, const Run& run, Vec2 middle, Vec2 axis);
