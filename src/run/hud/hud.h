#pragma once

// The HUD: all displays and touch buttons of a run. It only reads the run, except when a button is
// pressed.

#include "engine/canvas.h"
#include "engine/clock.h"
#include "engine/event.h"
#include "run/hud/explored_map.h"
#include "run/hud/notes.h"
#include "run/marks.h"
#include "run/prompt.h"

struct Run;

// Remembers when a number changed, so that its display can hop or flash.
struct Watched {
  double value = NAN;  // no value yet
  float since = 99;    // seconds
  void watch(double now, float dt);
};

// A target that has a pointer, and for how long it has had one.
struct Pointed {
  const void* what;
  float since = 0;  // seconds
  bool is_still = true;
};

struct Hud {
  float time = 0;   // for pulsing effects
  float share = 1;  // of the player's health that the bar shows
  double damage_taken = 0;
  float share_before = 1;  // the last hit: where the white part of the bar ends
  float hit_t = 0;         // seconds since the last hit
  int hit_count = 0;
  float walked = 0;      // world pixels
  int switch_count = 0;  // of the move
  float lesson_t = 0;    // seconds for which the hint about it was shown
  Watched level, coins, tickets, tickets10, spheres, slot, moves;
  Watched felled{.since = 0};  // creatures defeated
  ExploredMap explored;
  float search_t = 0;  // seconds until the next search for new marks
  std::vector<Mark> marks;
  size_t finds = 0;  // how many of the marks, at the front, are finds
  std::vector<Pointed> pointed;
  std::vector<Note> notes;
  std::optional<Prompt> prompt;
  FrameClock frames;
  // Fixed panels are redrawn 20 times a second and replayed in between: a clock or a bar needs no
  // finer steps, and on a slow phone they take a fifth of the frame's time.
  mutable Recording panels;
  bool redraws = true;  // in this frame
  float redraw_t = 0;   // seconds since the last time
};

void update_hud(Run& run, float dt);
void end_marks(Run& run);  // and the action prompt, because the player has changed place
bool take_hud(Run& run, const Event& event);  // handles presses on its buttons
void draw_hud(Canvas& canvas, const Run& run);
