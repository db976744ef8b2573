#pragma once

// Super moves: a huge attack of the creature's type, with a long cooldown. The run freezes while
// its name appears, and the player is invulnerable until it ends.

#include "engine/canvas.h"
#include "run/powers/super_spec.h"

constexpr float ANNOUNCEMENT_SECONDS = 2.2f;  // its name is visible before it begins

struct SuperMove {
  enum Stage : uint8_t { idle, announced, active };

  Type type = Type::none;  // of this run; `none` if none is unlocked
  Stage stage = idle;
  float t = 0;     // seconds in this stage
  float wait = 0;  // cooldown in seconds
  SuperUse use;    // the state of the running attack
};

void begin_super_move(Run& run);
bool can_use_super(const Run& run);
void use_super_move(Run& run);  // if it is ready

void announce_super(Run& run, float dt);     // in its cinematic
void update_super_move(Run& run, float dt);  // while the run plays
void break_off_super(Run& run);              // ends it early, when the run is over

bool is_super_running(const Run& run);  // including its cinematic
bool is_carried(const Run& run);        // it moves the player …
bool is_aloft(const Run& run);          // … or lifts it out of reach of all enemies

// What a button shows.
struct PowerState {
  std::string_view name;
  bool shown = false, ready = false;
  float wait = 0;  // seconds
};
PowerState super_state(const Run& run);

void draw_super_move(Canvas& canvas, const Run& run, const Rect& seen);  // in the world
void draw_announcement(Canvas& canvas, const Run& run);                  // across the screen
