#pragma once

// The partner in co-op: a second gamepad steers it; without one it follows by itself. It never
// leaves the screen. When the player is down, it fights on for both. It doesn't enter interiors.

#include "run/health.h"
#include "run/player/damage.h"
#include "stage/creature.h"

struct PlayerMove;
struct Run;

struct Partner {
  Creature body;
  Vec2 picture;                // its size: all of it stays on the screen
  Vec2 heading;                // its movement input, with a length from 0 to 1
  PlayerMove* move = nullptr;  // its attack
  float shot_t = 0;            // seconds

  bool down = false;  // the player is down and is carried
  float down_t = 0;
  // Only used while it carries the player.
  Health health;
  float invuln = 0;
};
constexpr float DOWN_SECONDS = 20;  // until the player recovers

void begin_partner(Run& run);
void update_partner(Run& run, float dt);

bool is_down(const Run& run);
bool enter_down(Run& run);  // false if there is no partner to carry the player
void end_down(Run& run);
void hurt_partner(Run& run, Harm harm);
