#pragma once

// Invasions: for a minute many more enemies come than usual, all of one kind. Surviving it gives a
// reward.

#include <optional>
#include <vector>

#include "engine/canvas.h"
#include "engine/format.h"
#include "engine/pool.h"

struct Enemy;
struct Run;
struct Species;

enum class InvasionKind : uint8_t {
  ghost,
  dark,
  electric,
  stampede,
  shiny,
  mixed,
  alpha,
  nightmare,
};

struct Invasion {
  enum State : uint8_t { none, warned, active } state = none;
  InvasionKind kind = InvasionKind::ghost;
  float left = 0;     // seconds of this state
  float next_in = 0;  // seconds until the next invader
  std::vector<Handle<Enemy>> invaders;
  std::vector<const Species*> candidates;  // the species that take part
};

bool start_invasion(Run& run);
bool start_invasion(Run& run, InvasionKind kind);
void update_invasion(Run& run, float dt);
void draw_invasion(Canvas& canvas, const Run& run);  // its coloured vignette
bool is_invaded(const Run& run);

// For the line under the clock.
Filled text_of_invasion(const Run& run);
Colour colour_of_invasion(const Run& run);
