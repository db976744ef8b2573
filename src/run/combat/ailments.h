#pragma once

// Status ailments of an enemy: frozen, asleep, burning, poisoned, slowed and the like.

#include "content/enum_array.h"
#include "content/enum_set.h"
#include "content/statuses.h"

struct Enemy;
struct Run;

struct Ailments {
  EnumArray<Status, float, TIMED_STATUSES> left{};  // seconds of each
  EnumSet<Status> ever_had;                         // counted for challenges
  float immune_t = 0;          // seconds for which a boss is immune to new ones
  float charm_immune_t = 0;    // … and any enemy to charms
  float immunity_shown_t = 0;  // seconds until it is told again

  int burn = 0, poison = 0;                      // stacks
  float burn_t = 0, poison_t = 0;                // seconds left
  float burn_damage_t = 0, poison_damage_t = 0;  // seconds until they hurt again
  float slow = 0, slow_t = 0;                    // share of its speed; seconds left

  float mark_wait = 0, drop_wait = 0;  // seconds until the next visual effect
  float strike_wait = 0;               // seconds until it attacks its neighbours again

  bool has(Status status) const {
    if (status == Status::burn) return burn > 0;
    if (status == Status::poison) return poison > 0;
    return status != Status::none && left[status] > 0;
  }
  bool helpless() const { return has(Status::freeze) || has(Status::sleep); }
  // True with any ailment except a charm.
  bool suffers() const {
    for (int i = 0; i < int(Status::none); ++i)
      if (Status(i) != Status::charm && has(Status(i))) return true;
    return slow > 0;
  }
};

// Applies a status by the rules: bosses recover quickly and are then immune for a while, and some
// statuses exclude each other. Burns and poison grow by a stack.
void afflict(Run& run, Enemy& enemy, Status status, float duration_factor = 1);
void add_burn(Enemy& enemy, int stacks);
void add_poison(Enemy& enemy, int stacks);
void add_slow(Enemy& enemy, float share, float seconds = 1.2f);
void wake_up(Run& run, Enemy& enemy);
void thaw(Enemy& enemy);

// Counts the timers down, deals damage over time and shows effects.
void update_ailments(Run& run, Enemy& enemy, float dt);
Colour tint_of(const Enemy& enemy);    // the tint of its ailment, or its own
float damage_now(const Enemy& enemy);  // its damage, which is lower while it burns
