#pragma once

// The alpha event: a larger and tougher creature roams near the player for a while. Once beaten, it
// can be captured: see capture.h.

#include <vector>

#include "engine/format.h"
#include "engine/pool.h"
#include "run/marks.h"

struct Enemy;

struct Alpha {
  bool roams = false;
  Handle<Enemy> enemy;
  float left = 0;  // seconds until it goes away
  int met = 0;     // in this run
};

bool start_alpha(Run& run);
void update_alpha(Run& run, float dt);
bool can_meet_alpha(const Run& run);  // fewer than the run's limit so far
bool is_alpha_on(const Run& run);
bool is_alpha_near(const Run& run, Vec2 at, float far);
void mark_alpha(const Run& run, std::vector<Mark>& marks);

bool was_alpha(const Run& run, const Enemy& fallen);
Filled name_of_alpha(const Species& species);
