#pragma once

// The current biome, and when the next one comes.

struct Run;

struct BiomeCycle {
  int current = 0;  // it counts on when the biomes repeat
  int offset = 0;   // from the one that the run time alone would give
};

void begin_world(Run& run, int biome);  // a new map that begins with this biome
void update_biome(Run& run);
void go_to_next_biome(Run& run);
void slip_into_next_biome(Run& run);  // without an announcement
void choose_music(const Run& run);
