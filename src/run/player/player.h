#pragma once

// The player's creature: movement, health, buffs and statuses.

#include <cmath>
#include <vector>

#include "content/enum_array.h"
#include "content/moves.h"
#include "run/health.h"
#include "stage/creature.h"

struct Run;

// Effects that hinder its movement: traps, hazards, and moves that root it.
enum class Hold : uint8_t { root, slow, freeze, para, sleep, conf };
constexpr int HOLD_COUNT = 6;

struct BuffStacks {
  float amount = 0;         // of each
  std::vector<float> left;  // seconds, one for each
};

struct Player {
  Creature body;
  Vec2 velocity;      // its real movement, after collisions
  Vec2 glide_offset;  // visual offset after a leap, which shrinks to zero

  // Only changed by the functions in damage.h.
  Health health;
  float invuln = 0;  // seconds for which it is invulnerable

  int level = 1;
  float xp = 0, xp_next = 0;

  float heading = PI / 2;  // angle of its last movement
  float veer_t = 0;        // seconds for which the input has pointed slightly away from that
  float aim = PI / 2;      // angle
  bool aims_by_hand = false;
  float target_far = INFINITY;  // pixels to the nearest enemy, infinite if none is in view

  EnumArray<Buff, BuffStacks, int(Buff::heal)> buffs;
  EnumArray<Hold, float, HOLD_COUNT> holds{};  // seconds left

  float liquid_t = 0;    // seconds until the liquid that it stands in hurts again
  bool at_home = false;  // in a liquid that makes it faster
};

Vec2 player_at(const Run& run);
bool can_act(const Run& run);  // not defeated and not carried

void begin_player(Run& run);
void update_player(Run& run, float dt);
void move_player(Run& run, Vec2 to, float dt);  // also when it is carried or pushed
void rush_player(Run& run, Vec2 to);            // moves it at once, but the sprite glides there
void stop_player(Run& run, Vec2 at);            // at a border
void place_player(Run& run, Vec2 at);           // at once, also its sprite
// Moves it with collision and a walking animation.
void carry_player(Run& run, Vec2 by, float dt);
void glide_player(Run& run, float dt);
void faint_player(Run& run);             // it falls and stays there
void stand_up_player(Run& run);          // it stands, also after a fall
void lift_player(Run& run, float high);  // in pixels above the ground, during a leap
Creature seen_player(const Run& run);    // its body as drawn, with the visual offset

// Adds a stack. If there are `most` already, the oldest one is renewed.
void add_buff(Run& run, Buff buff, float amount, float seconds, int most);

// For at least this long, unless its ability makes it immune.
void hold_player(Run& run, Hold hold, float seconds);
