#pragma once

// How bosses fight: near or far for a while, with four attacks that each species keeps, so that a
// player can learn them. Every attack is announced, strikes, and leaves a moment to strike back.

#include <array>

#include "engine/maths.h"

struct Enemy;
struct Run;
struct Species;

enum class BossAttack : uint8_t {
  none,
  slam,        // the ground around it
  dash,        // runs along a line
  leap,        // jumps onto the player
  rain,        // places around the player
  beam,        // lines from itself
  nova,        // shots to all sides
  volley,      // a fan of shots
  bulkstrike,  // three circles around a grown boss
};

struct BossBrain {
  bool begun = false;
  std::array<BossAttack, 2> near{}, far{};  // its four attacks
  bool likes_far = false;
  bool stands_off = false;  // just now …
  float stance_t = 0;       // … for so many seconds
  float wait = 1.6f;        // until its next attack
  float side = 1;           // on which it circles around the player
  bool furious = false;     // below half its health
  bool grown = false;       // the ground gives way around it
  bool rallied = false;     // below a quarter

  BossAttack attack = BossAttack::none;
  float t = 0, winds_up = 0, rests = 0;  // seconds
  float aim = 0;
  bool struck = false;
};

// The two that it prefers near its target, then the two from afar. The same in every run, so that
// they can be learnt.
std::array<BossAttack, 4> attacks_of(const Species& species);

struct Steps {
  Vec2 velocity = {};
  bool stands = false;
};
// `way` leads to the player, `speed` is what its ailments leave.
Steps think_like_boss(Run& run, Enemy& boss, Vec2 way, float far, float speed, float dt);
