#pragma once

// The creature that walks beside the player in co-op. A second gamepad steers it; without one it
// follows by itself. It never leaves the picture. When the player falls, it carries on for both.
// It waits outside of interiors.

#include "run/player/damage.h"
#include "run/player/health.h"
#include "stage/creature.h"

struct PlayerMove;
struct Run;

struct Partner {
  Creature body;
  Vec2 heading;                // from 0 to 1 long
  PlayerMove* move = nullptr;  // what it shoots with
  float shoots_in = 0;         // seconds

  bool down = false;  // the player has fallen and rides along
  float down_t = 0;
  // While it carries the player, its health stands for both.
  Health health;
  float invuln = 0;
};
constexpr float DOWN_SECONDS = 20;  // then the player is back

void begin_partner(Run& run);
void update_partner(Run& run, float dt);

bool is_down(const Run& run);
bool enter_down(Run& run);  // false when nobody carries the player
void hurt_partner(Run& run, Harm harm);
