#pragma once

// The end of a run: by the last faint, in which time slows down and the creature falls, or without
// one. Then the player sees what became of it: see hud/summary.h.

#include <string>

struct Run;

// Said in large letters at the end, with up to two lines below.
struct LastWords {
  std::string title, line = {}, second = {};  // translated
  bool victory = false;
};

struct Ending {
  bool timeup = false;      // by the clock, a goal or the player's wish instead of a faint
  LastWords words;          // then
  float death_t = 0;        // seconds since, in slowed time
  float death_done_t = -1;  // since it lies still
  bool goes_on = false;     // the player has seen enough of it
};

void final_death(Run& run);
void end_run(Run& run, LastWords words);  // by the clock or a goal
void give_up(Run& run);                   // by the player's wish
void keep_time(Run& run);                 // ends a run whose mode has a time limit
void update_ending(Run& run, float dt);

float time_scale(const Run& run);
float hud_fade(const Run& run);  // numbers and buttons go away, so that only the creature is seen
bool has_ended(const Run& run);  // and all is still
void leave(Run& run);
