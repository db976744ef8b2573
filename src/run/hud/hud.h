#pragma once

// All that a player must know at a glance, and the buttons for thumbs. It reads the run and changes
// nothing in it but by a press.

#include "engine/canvas.h"
#include "engine/clock.h"
#include "engine/event.h"
#include "run/effect_load.h"
#include "run/hud/land_map.h"
#include "run/hud/marks.h"
#include "run/hud/notes.h"
#include "run/hud/prompt.h"

struct Run;

// Remembers when a number changed, so that what shows it can hop or flash.
struct Watched {
  double value = NAN;  // nothing was seen yet
  float since = 99;    // seconds
  void watch(double now, float dt);
};

struct Hud {
  float time = 0;    // for what pulses
  float share = 1;   // of the player's health
  double taken = 0;  // from it so far
  float lost = 1;    // how far the bar is still white
  float hit_t = 0;   // seconds since the last hit
  int hits = 0;
  float walked = 0;  // world pixels
  int switched = 0;  // times that another move was chosen
  float taught = 0;  // seconds for which it was shown how to
  Watched level, coins, tickets, tickets10, spheres, slot, moves;
  Watched felled{.since = 0};  // creatures
  LandMap land;
  float looks_in = 0;  // seconds until it looks for anything new
  std::vector<Mark> marks;
  size_t finds = 0;  // so many of the marks, the first, are finds
  std::vector<Note> notes;
  std::optional<Prompt> prompt;
  FrameClock frames;
  EffectLoad load;
  // What stays on its place is drawn anew 20 times a second and shown again in between: a clock or
  // a bar needs no finer steps, and for a slow phone it is a fifth of a frame's work.
  mutable Recording panels;
  bool redraws = true;  // in this frame
  float redrawn = 0;    // seconds ago
};

void update_hud(Run& run, float dt);
void end_marks(Run& run);                     // and what can be done here: the player is elsewhere
bool take_hud(Run& run, const Event& event);  // presses on its buttons
void draw_hud(Canvas& canvas, const Run& run);
