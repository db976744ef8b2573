#pragma once

// Hit resolution for the player's side: the damage formula and all that follows from a hit.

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
  MoveKind kind = {};          // for abilities that depend on it
  Type type = Type::normal;
  float damage = 0;  // including the player's attack
  float push = 0;    // pixels a second
  HitEffects effects = {};
  Colour colour = {};
};

// The blow of a move with the present bonuses, times `factor`. The chance of a burn is rolled for
// each blow.
Blow blow_of(Run& run, PlayerMove& move, float factor = 1);

// The full formula: types, items, ability, critical hits, healing, statuses, double strikes.
void strike(Run& run, Enemy& enemy, const Blow& blow, Vec2 way);
void strike(Run& run, Enemy& enemy, PlayerMove& move, float factor, Vec2 way);

// Hits all enemies in the area and returns how many. `share` of their radius counts: half for
// discs, all of it for lines. Enemies in `seen` are skipped, and those that are hit are added to
// it.
int strike_all(Run& run, const Area& area, PlayerMove& move, float factor = 1, float share = 0.5f,
               Struck* seen = nullptr);

enum class Effectiveness : uint8_t { plain, super, weak };  // how effective a hit's type is
float type_factor(Type attacking, const Enemy& enemy);
Effectiveness effectiveness(float type_factor);
