#pragma once

// The creature that the player steers.

#include <cmath>
#include <vector>

#include "content/enum_array.h"
#include "content/moves.h"
#include "run/player/health.h"
#include "stage/creature.h"

struct Run;

// What holds it back for a while: traps, hazards, and moves that take root.
enum class Hold : uint8_t { root, slow, freeze, para, sleep, conf };
constexpr int HOLD_COUNT = 6;

struct BuffStacks {
  float amount = 0;         // of each
  std::vector<float> left;  // seconds, one for each
};

struct Player {
  Creature body;
  Vec2 velocity;  // as it really moved
  Vec2 trails;    // after a leap, so far behind it is still seen

  // Only what hurts and heals changes these: see player_damage.h.
  Health health;
  float invuln = 0;   // seconds in which nothing hurts
  bool dead = false;  // for good: see ending.h

  int level = 1;
  float xp = 0, xp_next = 0;

  float heading = PI / 2;  // angle at which it walks, or walked last
  float veers = 0;         // seconds since it wants to walk a little aside of that
  float aim = PI / 2;      // angle
  bool aims_by_hand = false;
  float target_far = INFINITY;  // pixels to the nearest enemy, when one is in sight

  EnumArray<Buff, BuffStacks, int(Buff::heal)> buffs;
  EnumArray<Hold, float, HOLD_COUNT> holds{};  // seconds left
};

Vec2 here(const Run& run);     // where it stands
bool can_act(const Run& run);  // it has not fallen, and nobody carries it

void begin_player(Run& run);
void update_player(Run& run, float dt);
void move_player(Run& run, Vec2 to, float dt);  // also by others, who carry or push it
void rush_player(Run& run, Vec2 to);            // it is there at once, but is seen to glide
void stop_player(Run& run, Vec2 at);            // at a border, where it stands still
// Its legs run along, as far as nothing is in the way.
void carry_player(Run& run, Vec2 by, float dt);
void glide_player(Run& run, float dt);
void lift_player(Run& run, float high);  // so many pixels above the ground, in a leap
Creature seen_player(const Run& run);    // where and how it is seen

// One more stack. When there are `most` already, the one that would end first is renewed.
void add_buff(Run& run, Buff buff, float amount, float seconds, int most);

// For at least so many seconds from now, unless its ability shrugs that off.
void hold_player(Run& run, Hold hold, float seconds);
