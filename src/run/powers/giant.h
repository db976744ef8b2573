#pragma once

// The giant form, unlocked by winning a giant's den: for a minute the creature is huge, stronger
// and faster, and sends out shock waves.

#include "engine/canvas.h"
#include "run/powers/super_move.h"

struct GiantForm {
  float left = 0;               // seconds left as a giant; 0 otherwise
  float wait = 0;               // cooldown in seconds
  float since = 99;             // seconds since the last change of form
  float title_t = 0;            // seconds for which its title has been shown
  float growth = 0;             // added size factor
  Vec2 end_size{1, 1};          // from which it shrinks
  bool skips_cooldown = false;  // after this use
  double health_bonus = 0;
  Type type = Type::normal;
  float pulse_t = 0;  // seconds until the next shock wave
  int pulses = 0;
  float walked = 0;  // pixels since its last step
};
constexpr float GIANT_DAMAGE_REDUCTION = 0.2308f;  // share

bool is_giant(const Run& run);
float giant_factor(const Run& run);  // factor on its strength, speed and attack rate
bool can_become_giant(const Run& run);
void become_giant(Run& run);  // if it is ready
void end_giant(Run& run);
void reset_giant_cooldown(Run& run);  // after winning a den

void update_giant(Run& run, float dt);       // while the run plays
void update_giant_look(Run& run, float dt);  // animates growing and shrinking

PowerState giant_state(const Run& run);

void draw_giant(Canvas& canvas, const Run& run, const Rect& seen);  // its effects in the world
void draw_giant_title(Canvas& canvas, const Run& run);              // across the screen
bool is_giant_titled(const Run& run);      // until its title is over: other titles wait
bool is_giant_title_seen(const Run& run);  // false while it waits for others
