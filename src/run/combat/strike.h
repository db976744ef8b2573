#pragma once

// One blow of the player's side: from the strength of a move to what it does to whom it hits.

#include "content/moves.h"
#include "run/combat/area.h"
#include "run/combat/hit_effects.h"
#include "run/combat/look.h"
#include "run/combat/struck.h"
#include "run/player/moves.h"

struct Enemy;
struct Run;

struct Blow {
  PlayerMove* move = nullptr;  // gets the credit
  MoveKind kind = {};          // what abilities look at
  Type type = Type::normal;
  float damage = 0;  // with the player's attack
  float push = 0;    // pixels a second
  HitEffects leaves = {};
  Colour colour = {};
};

// As the move strikes just now, times `factor`. Whether it burns is rolled anew for each blow.
Blow blow_of(Run& run, PlayerMove& move, float factor = 1);

// The whole formula: types, items, ability, critical hits, healing, statuses, a second strike.
void strike(Run& run, Enemy& enemy, const Blow& blow, Vec2 way);
void strike(Run& run, Enemy& enemy, PlayerMove& move, float factor, Vec2 way);

// Everyone in the area. Of their body `share` counts: half for discs, all of it for lines. Who is
// in `seen` was struck already, and who is struck now is added. Returns how many were struck.
int strike_all(Run& run, const Area& area, PlayerMove& move, float factor = 1, float share = 0.5f,
               Struck* seen = nullptr);

enum class Worth : uint8_t { plain, super, weak };  // of any hit, by its type alone
float type_factor(Type attacking, const Enemy& enemy);
Worth worth(float type_factor);
