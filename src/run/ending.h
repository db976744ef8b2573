#pragma once

// The end of a run: by defeat, in slow motion, or by time, a goal or the player's wish. The summary
// follows: see hud/summary.h.

#include <string>

struct Run;

// The final headline, with up to two lines below.
struct LastWords {
  std::string title, line = {}, second = {};  // translated
  bool victory = false;
};

struct Ending {
  bool over = false;
  bool survived = false;    // ended by time, a goal or the player's wish, not by defeat
  LastWords words;          // shown at the end
  float death_t = 0;        // seconds since, in slowed time
  float death_done_t = -1;  // since the fall ended; negative before that
  bool closed = false;      // the summary was closed, so the run's screen closes too
};

void final_death(Run& run);
void end_run(Run& run, LastWords words);  // by time or a goal
void give_up(Run& run);                   // by the player's wish
void check_time_limit(Run& run);          // ends a run whose mode has a time limit
void update_ending(Run& run, float dt);

float time_scale(const Run& run);
float hud_fade(const Run& run);  // opacity: the HUD fades out so that only the creature is seen
bool is_summary_due(const Run& run);  // once the creature has fallen
void leave(Run& run);                 // called when the summary closes
