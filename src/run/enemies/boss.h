#pragma once

// Boss behaviour: bosses alternate between close and distant fighting, with four attacks that are
// fixed for each species, so that players can learn them. Every attack has a telegraph, a hit, and
// a recovery in which the boss is open.

#include <array>

#include "engine/random.h"
#include "run/combat/area.h"

class Filled;
struct Creature;
struct Enemy;
struct Run;
struct Species;

enum class BossAttack : uint8_t {
  none,
  slam,     // the ground around it
  dash,     // runs along a line
  leap,     // jumps onto the player
  rain,     // places around the player
  beam,     // lines from itself
  nova,     // shots to all sides
  volley,   // a fan of shots
  circles,  // three circles around a grown boss
};

struct BossBrain {
  bool begun = false;
  std::array<BossAttack, 2> near_attacks{}, far_attacks{};
  bool prefers_distance = false;
  bool keeps_distance = false;  // just now …
  float stance_t = 0;           // … for this many seconds
  float wait = 1.6f;            // until its next attack
  float side = 1;               // on which it circles around the player
  bool furious = false;         // below half of its health: faster attacks
  bool grown = false;           // it is so large that it breaks the ground
  bool rallied = false;         // has called help, below a quarter of its health

  BossAttack attack = BossAttack::none;
  float t = 0, wind_up = 0, recovery = 0;  // seconds
  float aim = 0;
  bool struck = false;
};

// The areas that these attacks mark. Captured allies have the same ones.
constexpr float LEAP_RADIUS = 82;     // pixels around its landing
constexpr float BEAM_SPACING = 0.5f;  // radians
Area slam_area(const Creature& body);
Area dash_area(const Creature& body, float angle);
Area rain_area(Vec2 at);
Vec2 rain_offset(Random& chance);  // of a drop from its target
Area beam_area(const Creature& body, float angle);

// Two attacks for close range, then two for long range. The same in every run.
std::array<BossAttack, 4> attacks_of(const Species& species);

// The line that says so when it gets furious.
Filled fury_of(const Enemy& boss);

struct Steps {
  Vec2 velocity = {};
  bool stands = false;
};
// `way` points to the player; `speed` includes its ailments.
Steps think_like_boss(Run& run, Enemy& boss, Vec2 way, float far, float speed, float dt);
