#pragma once

// The land around the player: what it stops, slows and burns, and how it changes as time goes by.

#include "engine/maths.h"

struct Run;

struct Land {
  int biome_off = 0, biome_idx = 0;  // at the start, and now; they count on, the lands repeat
  float liquid_t = 0;                // seconds until what the player wades through hurts again
};

void begin_land(Run& run, int biome);
void update_land(Run& run, float dt);
void choose_music(const Run& run);

// How much slower or quicker the player walks where it stands. It may hurt.
float player_terrain(Run& run, float dt);

constexpr float BODY_SHARE = 0.55f;  // of its radius, with which the player runs into things
Vec2 walk(const Run& run, Vec2 from, Vec2 by, float radius);  // where a body ends up
Vec2 free_spot(Run& run, Vec2 near, float radius);
