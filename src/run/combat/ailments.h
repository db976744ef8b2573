#pragma once

// What a hit leaves an enemy suffering from: frozen, asleep, on fire, poisoned, slowed.

#include "content/enum_array.h"
#include "content/enum_set.h"
#include "content/statuses.h"

struct Enemy;
struct Run;

struct Ailments {
  EnumArray<Status, float, TIMED_STATUSES> left{};  // seconds of each
  EnumSet<Status> known;  // that it ever had, as far as a challenge counts them
  float immune = 0;       // seconds in which a boss shrugs them off
  float charm_immune = 0, immune_told = 0;

  int burn = 0, poison = 0;        // stacks
  float burn_t = 0, poison_t = 0;  // seconds left
  float burn_tick = 0, poison_tick = 0;
  float weakened = 1;  // by the fire: factor on its damage
  float slow = 0, slow_t = 0;

  float mark_wait = 0, drop_wait = 0;  // until the next sign of it is seen
  float strike_wait = 0;               // until it strikes its neighbours again

  bool has(Status status) const { return left[status] > 0; }
  bool helpless() const { return has(Status::freeze) || has(Status::sleep); }
  // Whatever it is. Charms don't hurt.
  bool suffers() const {
    return burn > 0 || poison > 0 || slow > 0 || has(Status::para) || helpless() ||
           has(Status::conf);
  }
};

// By the rules: bosses recover soon and are immune for a while, some exclude each other.
void afflict(Run& run, Enemy& enemy, Status status, float longer = 1);
void add_burn(Enemy& enemy, int stacks);
void add_poison(Enemy& enemy, int stacks);
void add_slow(Enemy& enemy, float share, float seconds = 1.2f);
void wake_up(Run& run, Enemy& enemy);

// Runs out, hurts and shows.
void update_ailments(Run& run, Enemy& enemy, float dt);
Colour tint_of(const Enemy& enemy);  // its own, or that of what it suffers
