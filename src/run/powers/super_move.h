#pragma once

// Once in a while the player's creature may do something outrageous, in the manner of its type. The
// world holds its breath while the name of it appears, and then it rages for some seconds in which
// nothing can hurt the player.

#include "engine/canvas.h"
#include "run/powers/super_score.h"

struct SuperMove {
  enum Stage : uint8_t { rests, announced, rages };

  Type type = Type::none;  // of this run; none: the player hasn't earned one
  Stage stage = rests;
  float t = 0;     // seconds in this stage
  float wait = 0;  // seconds until it is ready again
  SuperUse use;    // all that it is doing
};

void begin_super_move(Run& run);
bool can_use_super(const Run& run);
void use_super_move(Run& run);  // if it can

void announce_super(Run& run, float dt);     // in its cinematic
void update_super_move(Run& run, float dt);  // while the run plays
void break_off_super(Run& run);              // the run is over

bool is_super_running(const Run& run);  // from the first moment of the cinematic
bool is_carried(const Run& run);        // the player goes where it takes it …
bool is_aloft(const Run& run);          // … or flies out of everyone's reach

// What a button shows.
struct PowerState {
  std::string_view name;
  bool shown = false, ready = false;
  float wait = 0;  // seconds
};
PowerState super_state(const Run& run);

void draw_super_move(Canvas& canvas, const Run& run, const Rect& seen);  // in the world
void draw_announcement(Canvas& canvas, const Run& run);                  // across the screen
