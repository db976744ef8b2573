#pragma once

// Meteors: they fall in one run of ten. Each leaves a crater that opens when the player comes near,
// and sometimes releases a boss: see tarvell.h.

#include <optional>
#include <vector>

#include "engine/canvas.h"
#include "engine/pool.h"
#include "run/marks.h"

struct Run;
struct Warning;

struct Meteors {
  enum Stage : uint8_t { none, warned, closed, opened } stage = none;
  Vec2 at;
  Handle<Warning> mark;  // its warning on the ground
  float t = 0;           // seconds in this stage
  float left = 0;        // seconds until the crater despawns
  // Whether this run has any, and from when on; rolled when the first could fall.
  std::optional<bool> in_this_run = {};
  double earliest = 0;  // run time
};

bool start_meteor(Run& run);
void bring_meteor(Run& run);  // regardless of the chance
bool is_meteor_here(const Run& run);
void update_meteor(Run& run, float dt);
void draw_meteor(Canvas& canvas, const Run& run);
bool has_meteor_near(const Run& run, Vec2 at, float far);
void mark_meteor(const Run& run, std::vector<Mark>& marks);
