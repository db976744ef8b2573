#pragma once

// The current biome, and when the next one comes.

struct Run;

struct Land {
  int biome = 0;         // the current one; it counts on when the biomes repeat
  int biome_offset = 0;  // how far it is ahead of the one that the run time alone would give
  float liquid_t = 0;    // seconds until the liquid that the player stands in hurts again
  bool at_home = false;  // in a liquid that makes the player faster
};

void begin_land(Run& run, int biome);
void update_land(Run& run);
void go_to_next_land(Run& run);
void slip_into_next_land(Run& run);  // without an announcement
void choose_music(const Run& run);
