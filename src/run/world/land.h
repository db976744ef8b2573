#pragma once

// Which of the lands the player walks through, and when the next one comes.

struct Run;

struct Land {
  int biome_off = 0, biome_idx = 0;  // at the start, and now; they count on, the lands repeat
  float liquid_t = 0;                // seconds until what the player wades through hurts again
};

void begin_land(Run& run, int biome);
void update_land(Run& run);
void go_to_next_land(Run& run);
void slip_into_next_land(Run& run);  // without a word
void choose_music(const Run& run);
