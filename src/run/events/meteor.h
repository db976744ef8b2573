#pragma once

// In one run of ten, meteors fall. Each leaves a crater that opens when the player comes near, and
// sometimes somebody climbs out: see tarvell.h.

#include <optional>
#include <vector>

#include "engine/canvas.h"
#include "engine/pool.h"
#include "run/hud/marks.h"

struct Run;
struct Warning;

struct Meteors {
  enum Stage : uint8_t { none, warns, closed, opened } stage = none;
  Vec2 at;
  Handle<Warning> mark;            // on the ground, while it warns
  float t = 0;                     // seconds in this stage
  float left = 0;                  // until the crater is gone
  std::optional<bool> falls = {};  // whether this run has any: decided when the first could come
};

bool start_meteor(Run& run);
void bring_meteor(Run& run);  // whatever the chance
bool is_meteor_here(const Run& run);
void update_meteor(Run& run, float dt);
void draw_meteor(Canvas& canvas, const Run& run);
bool has_meteor_near(const Run& run, Vec2 at, float far);
void mark_meteor(const Run& run, std::vector<Mark>& marks);
