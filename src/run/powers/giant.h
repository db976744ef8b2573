#pragma once

// A player who has won a giant's den can become a giant, too: for a minute the creature towers over all
// others, strikes harder, runs faster, and the ground shakes around it.

#include "engine/canvas.h"
#include "run/powers/super_move.h"

struct GiantForm {
  float left = 0;       // seconds; above 0 it is a giant
  float wait = 0;       // seconds until it can become one again
  float since = 99;     // it became one, or was one
  float titled = 0;     // seconds for which its word has been seen
  float grows = 0;      // by so many times its size
  Vec2 large{1, 1};     // it was, when it ended
  bool rested = false;  // it needs no rest after this one
  double bonus = 0;     // health
  Type type = Type::normal;
  float pulse_t = 0;  // seconds until the next one
  int pulses = 0;
  float walked = 0;  // pixels since its last step
};
constexpr float GIANT_SPARES = 0.2308f;  // share of the damage to it

bool is_giant(const Run& run);
float giant_factor(const Run& run);  // on its strength, its speed and the pace of its moves
bool can_become_giant(const Run& run);
void become_giant(Run& run);  // if it can
void end_giant(Run& run);
void rest_giant(Run& run);  // a den was won: it is ready at once

void update_giant(Run& run, float dt);       // while the run plays
void update_giant_look(Run& run, float dt);  // it grows and shrinks

PowerState giant_state(const Run& run);

void draw_giant(Canvas& canvas, const Run& run, const Rect& seen);  // in the world, around it
bool is_giant_titled(const Run& run);                               // other titles wait meanwhile
void draw_giant_title(Canvas& canvas, const Run& run);              // across the screen
